/*
 * Turns command JSON into wire text and response text back into JSON. Compression comes before
 * encryption, because encrypted bytes hardly compress. Decoding reverses the steps and reports
 * damaged input by exceptions.
 */
#include "framework/net/command_codec.h"

#include <bit>
#include <cstring>

#include "runtime/crypto/compress.h"
#include "runtime/crypto/encoding.h"
#include "runtime/crypto/xxtea.h"

namespace Norvane {
namespace {

// 64 MiB, the limit handed to Decompress so that a small response cannot expand without bound.
constexpr std::size_t largestOutput = 64 << 20;

// Bytes are copied straight into 32-bit words and back, so the wire format depends on this byte
// order.
static_assert(std::endian::native == std::endian::little);

// The byte length is appended as an extra word.
std::string Encrypt(std::string_view plain, const SessionKey& key) {
    if (plain.empty()) return {};
    // Rounds up to whole words and adds one for the length: 5 bytes need 2 + 1 words, 12 bytes in
    // all. The unused bytes stay zero.
    std::vector<std::uint32_t> words((plain.size() + 3) / 4 + 1);
    std::memcpy(words.data(), plain.data(), plain.size());
    words.back() = std::uint32_t(plain.size());
    rt::XxteaEncrypt(words, std::bit_cast<rt::XxteaKey>(key));
    return {reinterpret_cast<const char*>(words.data()), words.size() * 4};
}

std::string Decrypt(std::string_view secret, const SessionKey& key) {
    if (secret.empty()) return {};
    if (secret.size() % 4 || secret.size() < 8) throw std::runtime_error("invalid size of the encrypted block");
    std::vector<std::uint32_t> words(secret.size() / 4);
    std::memcpy(words.data(), secret.data(), secret.size());
    rt::XxteaDecrypt(words, std::bit_cast<rt::XxteaKey>(key));
    // The last word is the length, so at most size - 4 bytes are data. Without this check a wrong
    // key could make the return below read past the vector.
    if (words.back() > secret.size() - 4) throw std::runtime_error("length beyond the data");
    return {reinterpret_cast<const char*>(words.data()), words.back()};
}

}  // namespace

std::string EncodeCommand(std::string_view json, const SessionKey* key) {
    auto packed = rt::Compress(json);
    return rt::ToBase64(key ? Encrypt(packed, *key) : packed);
}

std::string DecodeOutput(std::string_view text, const SessionKey* key) {
    std::string bytes(text);
    if (key) {
        auto secret = rt::FromBase64(text);
        if (!secret) throw std::runtime_error("Error in base64Decode");
        bytes = Decrypt(*secret, *key);
    }
    return rt::Decompress(bytes, largestOutput).value_or(bytes);
}

}  // namespace Norvane
