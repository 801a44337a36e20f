// UTF-8 text whose positions and lengths are told in UTF-16 units, as the server and the tables count them.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace rt {

// Takes the first character off the text. A damaged byte counts as one character, U+FFFD.
char32_t TakeCharacter(std::string_view& text);
void AddCharacter(std::string& to, char32_t character);

int Utf16Length(std::string_view text);
// The byte at which that unit begins. Inside a character of two units it is the character's own first byte.
std::size_t Utf16Place(std::string_view text, int units);
std::string_view Utf16Part(std::string_view text, int from, int count);

std::string_view WithoutByteOrderMark(std::string_view text);

}  // namespace rt
