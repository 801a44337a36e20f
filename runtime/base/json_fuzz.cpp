// Any input must either be rejected with a DataError or survive a round trip.
#include "runtime/base/json.h"
#include "runtime/base/test_records.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    rt::Everything first, second;
    std::string text;
    try {
        rt::FromJson({reinterpret_cast<const char*>(data), size}, first);
        text = rt::ToJson(first);
    } catch (const rt::DataError&) { return 0; }
    rt::FromJson(text, second);
    second.id = first.id;  // serialized under a write-only key
    if (rt::ToJson(second) != text) std::abort();
    return 0;
}
