#include "runtime/base/strings.h"

#include <algorithm>

namespace rt {

std::string_view Trimmed(std::string_view text) {
    constexpr std::string_view whitespace = " \t\n\v\f\r";
    text.remove_prefix(std::min(text.find_first_not_of(whitespace), text.size()));
    return text.substr(0, text.find_last_not_of(whitespace) + 1);
}

void ReplaceAll(std::string& text, std::string_view from, std::string_view to) {
    for (auto at = text.find(from); at != text.npos; at = text.find(from, at + to.size())) text.replace(at, from.size(), to);
}

}  // namespace rt
