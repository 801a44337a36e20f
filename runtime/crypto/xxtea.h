// The XXTEA block cipher alone. How bytes become words, and where their length goes, is each channel's own. It does not
// notice changes: use it only inside a connection that does.
#pragma once
#include <array>
#include <cstdint>
#include <span>

namespace rt {

using XxteaKey = std::array<std::uint32_t, 4>;
// Fewer than two words stay as they are.
void XxteaEncrypt(std::span<std::uint32_t> words, const XxteaKey& key);
void XxteaDecrypt(std::span<std::uint32_t> words, const XxteaKey& key);

}  // namespace rt
