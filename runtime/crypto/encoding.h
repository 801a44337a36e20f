// Standard padded Base64 and lower-case hexadecimal.
#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace rt {

std::string ToBase64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text);  // empty on any invalid character
std::string ToHex(std::string_view bytes);

}  // namespace rt
