// A name says what a thing is for. Split into words, it tells what its stand-in shows.
#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace rt {

using Words = std::vector<std::string>;

std::vector<std::string_view> SplitAt(std::string_view text, std::string_view marks);  // without empty parts

Words SplitName(std::string_view name);                  // "btnSummon_One" reads btn, summon, one
bool HasAny(const Words& words, std::string_view list);  // one of "name title"
void Drop(Words& words, std::string_view list);

}  // namespace rt
