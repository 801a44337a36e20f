#include "placeholders/words.h"

#include <algorithm>

namespace rt {
namespace {

bool Upper(char c) { return c >= 'A' && c <= 'Z'; }
bool Digit(char c) { return c >= '0' && c <= '9'; }

template <class Visit> void EachIn(std::string_view list, Visit visit) {
    while (!list.empty()) {
        auto end = std::min(list.find(' '), list.size());
        if (visit(list.substr(0, end))) return;
        list.remove_prefix(std::min(end + 1, list.size()));
    }
}

bool In(std::string_view list, std::string_view word) {
    bool found = false;
    EachIn(list, [&](std::string_view one) { return found = one == word; });
    return found;
}

// A word starts at a digit run, or at a capital that follows or precedes a lowercase letter ("UIMart").
bool Begins(std::string_view name, std::size_t i) {
    char before = name[i - 1], here = name[i];
    if (Digit(here)) return !Digit(before);
    if (!Upper(here)) return false;
    bool leads = i + 1 < name.size() && !Upper(name[i + 1]) && !Digit(name[i + 1]) && name[i + 1] != '_';
    return !Upper(before) || leads;
}

}  // namespace

std::vector<std::string_view> SplitAt(std::string_view text, std::string_view marks) {
    std::vector<std::string_view> parts;
    while (!text.empty()) {
        auto end = std::min(text.find_first_of(marks), text.size());
        if (end > 0) parts.push_back(text.substr(0, end));
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return parts;
}

Words SplitName(std::string_view name) {
    Words words;
    bool fresh = true;
    for (std::size_t i = 0; i < name.size(); ++i) {
        char c = name[i];
        if (c == '_' || c == ' ' || c == '.' || c == '/' || c == '-') {
            fresh = true;
            continue;
        }
        if (fresh || Begins(name, i)) words.emplace_back();
        fresh = false;
        words.back() += Upper(c) ? char(c + 32) : c;
    }
    return words;
}

bool HasAny(const Words& words, std::string_view list) {
    return std::ranges::any_of(words, [&](auto& word) { return In(list, word); });
}

void Drop(Words& words, std::string_view list) {
    std::erase_if(words, [&](auto& word) { return In(list, word); });
}

}  // namespace rt
