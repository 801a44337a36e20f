// Columns of text that hold a list.
#pragma once
#include <string_view>
#include <vector>

namespace game {

std::vector<std::string_view> Split(std::string_view text, char separator);  // empty entries too

// "101,102;103": letters, digits, "_", "-" and "." belong to an entry, all else separates.
std::vector<std::string_view> Tokens(std::string_view text);
std::vector<int> WholeNumbers(std::string_view text);  // throws if an entry is none
int WholeNumber(std::string_view token);
float RealNumber(std::string_view token);  // 0 if it is none

}  // namespace game
