// Texts are UTF-8; this is for whoever looks at their characters.
#pragma once
#include <string>
#include <string_view>

namespace rt {

// Takes the first character off a text that is not empty. A damaged byte reads as U+FFFD.
char32_t TakeCharacter(std::string_view& text);
void AppendCharacter(std::string& text, char32_t character);

}  // namespace rt
