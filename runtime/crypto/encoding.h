// Bytes as text: Base64 in its standard alphabet with closing "=", and lower-case hexadecimal digits.
#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace rt {

std::string ToBase64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text);  // none if any character does not belong there
std::string ToHex(std::string_view bytes);

}  // namespace rt
