// Splits names into words, which select what a placeholder shows.
#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace rt {

using Words = std::vector<std::string>;

Words SplitName(std::string_view name);                  // "btnSummon_One" gives btn, summon, one
bool HasAny(const Words& words, std::string_view list);  // the list is space-separated: "name title"
void Drop(Words& words, std::string_view list);

}  // namespace rt
