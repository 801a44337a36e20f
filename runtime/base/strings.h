// String operations that the standard library lacks.
#pragma once
#include <string>
#include <string_view>

namespace rt {

// Removes leading and trailing ASCII whitespace.
std::string_view Trimmed(std::string_view text);

// Replaces every occurrence, from left to right. Inserted text is not searched again. `from` must not be empty.
void ReplaceAll(std::string& text, std::string_view from, std::string_view to);

}  // namespace rt
