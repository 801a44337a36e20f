// The session key that client and server both derive from the login response. It is kept only in memory;
// neither it nor its inputs may be logged.
#pragma once
#include <array>
#include <optional>
#include <string_view>

namespace Norvane {

using SessionKey = std::array<unsigned char, 16>;

// Computes y^x mod p from decimal strings; empty if one is not a number. With keylen 128 (bits) the key is the result itself,
// otherwise its MD5 digest.
std::optional<SessionKey> ProcKey(std::string_view y, std::string_view x, std::string_view p, unsigned keylen);

}  // namespace Norvane
