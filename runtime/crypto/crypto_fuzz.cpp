// Fuzzes decompression and Base64 decoding.
#include "runtime/crypto/compress.h"
#include "runtime/crypto/encoding.h"

// Traps if accepted Base64 does not encode back to the same length or if compressed data does not
// unpack to the original.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    std::string_view bytes(reinterpret_cast<const char*>(data), size);
    rt::Decompress(bytes, 1 << 20);
    if (auto plain = rt::FromBase64(bytes); plain && rt::ToBase64(*plain).size() != size) __builtin_trap();
    // The extra byte keeps the limit above 0 for empty input, as Decompress reads nothing at limit
    // 0.
    if (rt::Decompress(rt::Compress(bytes), size + 1) != bytes) __builtin_trap();
    return 0;
}
