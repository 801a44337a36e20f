/*
 * Encrypts and decrypts a word array in place. Each word is changed by a mix of its two
 * neighbours, with the array treated as a ring, and decryption undoes the same steps in reverse
 * order.
 */
#include "runtime/crypto/xxtea.h"

namespace rt {
namespace {

constexpr std::uint32_t delta = 0x9E3779B9;

std::uint32_t Mix(std::uint32_t y, std::uint32_t z, std::uint32_t sum, std::uint32_t keyWord) {
    return ((z >> 5 ^ y << 2) + (y >> 3 ^ z << 4)) ^ ((sum ^ y) + (keyWord ^ z));
}

}  // namespace

void XxteaEncrypt(std::span<std::uint32_t> v, const XxteaKey& key) {
    if (v.size() < 2) return;
    auto last = v.size() - 1;
    std::uint32_t sum = 0, z = v[last];
    // Short arrays get more rounds: 2 words take 32, 200 words take 6.
    for (auto rounds = 6 + 52 / v.size(); rounds > 0; --rounds) {
        sum += delta;
        for (std::size_t i = 0; i < last; ++i) z = v[i] += Mix(v[i + 1], z, sum, key[(i ^ sum >> 2) & 3]);
        z = v[last] += Mix(v[0], z, sum, key[(last ^ sum >> 2) & 3]);
    }
}

void XxteaDecrypt(std::span<std::uint32_t> v, const XxteaKey& key) {
    if (v.size() < 2) return;
    auto last = v.size() - 1;
    std::uint32_t y = v[0];
    // Starts at the sum that encryption ended with and stops when it is back to 0.
    for (auto sum = std::uint32_t(6 + 52 / v.size()) * delta; sum; sum -= delta) {
        for (auto i = last; i > 0; --i) y = v[i] -= Mix(y, v[i - 1], sum, key[(i ^ sum >> 2) & 3]);
        y = v[0] -= Mix(y, v[last], sum, key[sum >> 2 & 3]);
    }
}

}  // namespace rt
