// Format patterns come from downloaded tables and are untrusted.
#include "runtime/base/format.h"
#include "runtime/base/utf.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    std::string_view text(reinterpret_cast<const char*>(data), size);
    if (rt::Utf16Substring(text, 0, rt::Utf16Length(text)) != text) __builtin_trap();
    rt::ToText(rt::DateTime(2024, 2, 29), text);
    try {
        rt::Format(text, -12.345f, 1200, rt::TimeSpan::Seconds(5000));
        rt::ToText(0.05f, text);
    } catch (const rt::FormatError&) {}
    return 0;
}
