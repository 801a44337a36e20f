// The key that server and client both compute from the login reply. It exists only in memory, and no log shows it or the
// numbers that it comes from.
#pragma once
#include <array>
#include <optional>
#include <string_view>

namespace Norvane {

using SessionKey = std::array<unsigned char, 16>;

// From y to the power x, modulo p, in decimal; none if one of them is no number. The length is in bits: for 128 the key is
// the result itself, for any other its digest.
std::optional<SessionKey> DeriveKey(std::string_view y, std::string_view x, std::string_view p, unsigned keylen);

}  // namespace Norvane
