/*
 * Converts bytes to text and back, using OpenSSL's block functions for Base64 with stricter checks
 * around them.
 */
#include "runtime/crypto/encoding.h"

#include <openssl/evp.h>

namespace rt {

std::string ToBase64(std::string_view bytes) {
    // Four bytes need (4 + 2) / 3 * 4 = 8 characters, plus the zero that the resize below removes.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');  // OpenSSL writes a terminating zero
    auto* from = reinterpret_cast<const unsigned char*>(bytes.data());
    text.resize(std::size_t(EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), from, int(bytes.size()))));
    return text;
}

std::optional<std::string> FromBase64(std::string_view text) {
    if (text.size() % 4) return {};
    std::size_t padding = text.ends_with("==") ? 2 : text.ends_with("=") ? 1 : 0;
    // OpenSSL skips surrounding whitespace and accepts "=" anywhere, so reject both here.
    if (text.substr(0, text.size() - padding).find_first_of("= \t\r\n") != text.npos) return {};
    std::string bytes(text.size() / 4 * 3, '\0');
    auto* from = reinterpret_cast<const unsigned char*>(text.data());
    auto size = EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()), from, int(text.size()));
    if (size != int(bytes.size())) return {};
    // OpenSSL decodes padding as zero bytes: "Zg==" gives three bytes, of which two are cut to
    // leave "f".
    bytes.resize(bytes.size() - padding);
    return bytes;
}

std::string ToHex(std::string_view bytes) {
    std::string text;
    text.reserve(bytes.size() * 2);
    // The unsigned type keeps bytes from 0x80 up from becoming negative indexes.
    for (unsigned char byte : bytes) {
        text += "0123456789abcdef"[byte >> 4];
        text += "0123456789abcdef"[byte & 15];
    }
    return text;
}

}  // namespace rt
