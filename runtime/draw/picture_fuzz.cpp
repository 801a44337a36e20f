// Any image file either decodes or throws DataError. The first byte selects the file signature, which the fuzzer would
// rarely find by itself.
#include "runtime/base/json.h"
#include "runtime/draw/texture.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    if (size == 0) return 0;
    std::string file = data[0] % 2 ? "\xFF\xD8\xFF" : "\x89PNG\r\n\x1A\n";
    file.append(reinterpret_cast<const char*>(data) + 1, size - 1);
    try {
        auto picture = rt::DecodeImage(file, "picture");
        if (rt::DecodeImage(rt::WritePng(*picture), "copy")->width != picture->width) std::abort();
    } catch (const rt::DataError&) {}
    return 0;
}
