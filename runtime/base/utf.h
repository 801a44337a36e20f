// UTF-8 helpers. Positions and lengths are in UTF-16 code units, as the server and the tables count them.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace rt {

// Decodes and removes the first character. An invalid byte decodes as U+FFFD.
char32_t TakeCharacter(std::string_view& text);
void AddCharacter(std::string& to, char32_t character);

int Utf16Length(std::string_view text);
// The byte offset of a UTF-16 position. Inside a surrogate pair it is the start of the character.
std::size_t Utf16Offset(std::string_view text, int units);
std::string_view Utf16Substring(std::string_view text, int from, int count);

std::string_view WithoutByteOrderMark(std::string_view text);

}  // namespace rt
