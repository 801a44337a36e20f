// Fuzzes the string file format: parsing must not crash, and serializing must round-trip.
#include "framework/core/utils/plinth_utils.h"
#include "runtime/base/json.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    std::string_view bytes(reinterpret_cast<const char*>(data), size);
    try {
        Norvane::PlinthUtils::ByteArrayToObject(bytes);
    } catch (const rt::DataError&) {}
    if (Norvane::PlinthUtils::ByteArrayToObject(Norvane::PlinthUtils::ObjectToByteArray(bytes)) != bytes) __builtin_trap();
    return 0;
}
