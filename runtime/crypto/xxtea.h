// The raw XXTEA block cipher; word packing and length framing are up to the caller. It provides no integrity check,
// so use it only inside an authenticated connection.
#pragma once
#include <array>
#include <cstdint>
#include <span>

namespace rt {

using XxteaKey = std::array<std::uint32_t, 4>;
// Fewer than two words are left unchanged.
void XxteaEncrypt(std::span<std::uint32_t> words, const XxteaKey& key);
void XxteaDecrypt(std::span<std::uint32_t> words, const XxteaKey& key);

}  // namespace rt
