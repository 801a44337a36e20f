/*
 * Encrypts messages with XXTEA under a random key made for each object. Encrypt puts the byte
 * length in front of the text, and Decrypt uses it to cut off the padding that fills the last
 * 32-bit word.
 */
#include "game/platform/gateway/frame_cipher.h"

#include "runtime/crypto/random_bytes.h"

#include <cstring>
#include <vector>

namespace game::gateway {
namespace {

using Words = std::vector<std::uint32_t>;

// An empty message is a single word, which is mixed with itself in place of a neighbor.
void EncryptAlone(std::uint32_t& word, const XxteaKey& key) {
    // XXTEA takes 6 + 52 / n rounds for n words, so 58 for a single one.
    constexpr std::uint32_t delta = 0x9E3779B9, rounds = 6 + 52;
    for (std::uint32_t i = 1; i <= rounds; ++i) {
        std::uint32_t sum = i * delta;
        word += ((word >> 5 ^ word << 2) + (word >> 3 ^ word << 4)) ^ ((sum ^ word) + (key[sum >> 2 & 3] ^ word));
    }
}

Words ToWords(std::string_view bytes) {
    // Rounded up, with the rest left zero: 5 bytes take 2 words, the last 3 bytes being padding.
    Words words((bytes.size() + 3) / 4);
    std::memcpy(words.data(), bytes.data(), bytes.size());
    return words;
}

std::string ToBytes(const Words& words) { return {reinterpret_cast<const char*>(words.data()), words.size() * 4}; }

}  // namespace

XXTea::XXTea() { std::memcpy(key.data(), RandomBytes(sizeof key).data(), sizeof key); }

std::string XXTea::Encrypt(std::string_view plain) const {
    auto length = std::uint32_t(plain.size());
    std::string text(reinterpret_cast<const char*>(&length), sizeof length);
    auto words = ToWords(text.append(plain));
    if (words.size() == 1) EncryptAlone(words[0], key);
    XxteaEncrypt(words, key);
    return ToBytes(words);
}

std::string XXTea::Decrypt(std::string_view cipher) const {
    auto words = ToWords(cipher);
    // An encrypted empty message is one word, so the empty result is right without decrypting.
    if (words.size() < 2) return {};
    XxteaDecrypt(words, key);
    // A wrong key yields an arbitrary length, so it is checked against the room after the first
    // word: 3 words leave 8 bytes.
    std::uint64_t length = words[0], room = words.size() * 4 - 4;
    return length > room ? std::string() : ToBytes(words).substr(4, length);
}

}  // namespace game::gateway
