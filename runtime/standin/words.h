// A name says what a thing is for. Split into words and without those for its kind, it gives caption, icon and place.
#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace rt {

using Words = std::vector<std::string>;

std::vector<std::string_view> SplitAt(std::string_view text, std::string_view marks);  // without empty parts

Words SplitName(std::string_view name);                  // "btnSummon_One" reads btn, summon, one
Words Meaning(const Words& words);                       // without btn, text, panel and their like
bool HasAny(const Words& words, std::string_view list);  // one of "name title"
bool Covers(const Words& words, const Words& part);      // whether every word of the part occurs
void Drop(Words& words, std::string_view list);

// In Korean if every word is known, else in English. What is left after dropping the words for its kind makes the best caption.
std::string Caption(const Words& words);
void SetCaptionsInKorean(bool on);  // the language until told otherwise

// The table behind Caption: none if the word is unknown.
std::string_view KoreanFor(std::string_view word);

}  // namespace rt
