#include "placeholders/words.h"

#include <algorithm>
#include "runtime/layouts/layout_file.h"

namespace rt {
namespace {

bool IsUpper(char c) { return c >= 'A' && c <= 'Z'; }
bool IsDigit(char c) { return c >= '0' && c <= '9'; }

bool IsListed(std::string_view list, std::string_view word) { return std::ranges::count(SplitWords(list), word) > 0; }

// A word starts at a digit run, or at a capital that follows or precedes a lowercase letter ("UIMart").
bool StartsWord(std::string_view name, std::size_t i) {
    char before = name[i - 1], here = name[i];
    if (IsDigit(here)) return !IsDigit(before);
    if (!IsUpper(here)) return false;
    bool leads = i + 1 < name.size() && !IsUpper(name[i + 1]) && !IsDigit(name[i + 1]) && name[i + 1] != '_';
    return !IsUpper(before) || leads;
}

}  // namespace

Words SplitName(std::string_view name) {
    Words words;
    bool afterSeparator = true;
    for (std::size_t i = 0; i < name.size(); ++i) {
        char c = name[i];
        if (c == '_' || c == ' ' || c == '.' || c == '/' || c == '-') {
            afterSeparator = true;
            continue;
        }
        if (afterSeparator || StartsWord(name, i)) words.emplace_back();
        afterSeparator = false;
        words.back() += IsUpper(c) ? char(c + 32) : c;
    }
    return words;
}

bool HasAny(const Words& words, std::string_view list) {
    return std::ranges::any_of(words, [&](auto& word) { return IsListed(list, word); });
}

void Drop(Words& words, std::string_view list) {
    std::erase_if(words, [&](auto& word) { return IsListed(list, word); });
}

}  // namespace rt
