// Fuzzes the decoding of a response's output.
#include "framework/net/command_codec.h"
#include "runtime/crypto/encoding.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    constexpr Norvane::SessionKey key{1, 2, 3};
    std::string text(reinterpret_cast<const char*>(data), size);
    // A runtime_error is the accepted way to refuse input. Another exception type escapes and ends
    // the run.
    for (auto* with : {&key, static_cast<const Norvane::SessionKey*>(nullptr)}) try {
            Norvane::DecodeOutput(text, with);
            Norvane::DecodeOutput(rt::ToBase64(text), with);
        } catch (const std::runtime_error&) {}
    // Stands outside the try block, because encoding and decoding with the same key must give back
    // the text without an exception.
    if (Norvane::DecodeOutput(Norvane::EncodeCommand(text, &key), &key) != text) __builtin_trap();
    return 0;
}
