// Parsing of text columns that hold lists.
#pragma once
#include <optional>
#include <string_view>
#include <vector>

namespace game {

std::vector<std::string_view> Split(std::string_view text, char separator);  // keeps empty entries

// Splits "101,102;103". Letters, digits, "_", "-" and "." form tokens; every other character is a separator.
std::vector<std::string_view> GetMatchValues(std::string_view text);
std::vector<int> ParseIntegers(std::string_view text);  // throws if a token is not an integer
int ParseInteger(std::string_view token);
std::optional<int> TryParseInteger(std::string_view token);  // empty unless the entire token is an integer
float ParseReal(std::string_view token);                     // 0 if the token is not a number

}  // namespace game
