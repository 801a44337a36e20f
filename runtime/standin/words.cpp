/*
 * Splits names into lower-case words and turns such words into captions. SplitName makes the
 * words, Meaning leaves out those that only tell the kind of a thing, and HasAny, Covers and Drop
 * work on what they are given. Word lists are plain strings with one space between entries; they
 * are compared word by word and exactly, so they must be in small letters.
 */
#include "runtime/standin/words.h"

#include <algorithm>

namespace rt {
namespace {

// Read at each call of Caption, so a change does not touch captions already made.
bool korean = true;

// Each line but the last ends in a space; without it, its last word and the first of the next line
// would become one.
constexpr std::string_view kindWords =
    "btn button text txt label image img icon toggle toggles layout panel module obj object rt rect transform trans content "
    "contain container scroll group item ui ref arr array sprite sprites ctrl raw slider bar component sample model preb prefab "
    "template entry canvas msg str field input on click temp list num my the ugui norvane parent screen view";
// Korean puts the verb last: "switch server" reads "server switch".
constexpr std::string_view verbs =
    "switch clear create start edit get show open change search refresh buy select add remove delete leave receive claim reset "
    "save enter use sell view check hide play copy send bind set";

bool Upper(char c) { return c >= 'A' && c <= 'Z'; }
bool Digit(char c) { return c >= '0' && c <= '9'; }

// Stops as soon as visit returns true. After the last space find gives npos, which min turns into
// the end of the list.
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

// Words of up to three letters keep their s. There are no exceptions, "class" becomes "clas", so
// callers try the unchanged word as well.
std::string_view Singular(std::string_view word) {
    return word.size() > 3 && word.back() == 's' ? word.substr(0, word.size() - 1) : word;
}

// A new word begins with a capital that follows a small letter or leads one ("UIMart"), and with a number.
bool Begins(std::string_view name, std::size_t i) {
    // Looks one back, so i must not be 0; SplitName starts a word there without asking.
    char before = name[i - 1], here = name[i];
    if (Digit(here)) return !Digit(before);
    if (!Upper(here)) return false;
    // In "HPText" the P is followed by a capital and stays with the H, while the T is followed by
    // a small letter and leads: "hp", "text".
    bool leads = i + 1 < name.size() && !Upper(name[i + 1]) && !Digit(name[i + 1]) && name[i + 1] != '_';
    return !Upper(before) || leads;
}

// All or nothing: one word without Korean gives an empty text, and Caption turns to English. The
// words come as a copy because a leading verb is moved to the end.
std::string InKorean(Words words) {
    if (words.size() > 1 && In(verbs, words[0])) std::rotate(words.begin(), words.begin() + 1, words.end());
    std::string all;
    std::string_view last;
    for (auto& word : words) {
        auto known = KoreanFor(word);
        if (known.empty()) known = KoreanFor(Singular(word));
        if (known.empty()) return {};
        // Neighbours can share one Korean word, which is then said once.
        if (known == last) continue;
        if (!all.empty()) all += ' ';
        all += last = known;
    }
    return all;
}

// Takes three words at most: "daily login reward count" gives "Daily Login Reward".
std::string InEnglish(const Words& words) {
    std::string all;
    for (auto& word : std::span(words).first(std::min<std::size_t>(words.size(), 3))) {
        if (!all.empty()) all += ' ';
        all += word;
        if (word[0] >= 'a' && word[0] <= 'z') all[all.size() - word.size()] = char(word[0] - 32);
    }
    return all;
}

}  // namespace

// The parts are views into text, which must outlive them. Marks in a row give no empty parts.
std::vector<std::string_view> SplitAt(std::string_view text, std::string_view marks) {
    std::vector<std::string_view> parts;
    while (!text.empty()) {
        auto end = std::min(text.find_first_of(marks), text.size());
        if (end > 0) parts.push_back(text.substr(0, end));
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return parts;
}

// "UIKnob_pageKnobs2" gives "ui", "knob", "page", "knobs", "2". No word is empty, since each gets
// its first letter as soon as it is added.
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

// Can come out empty, as for "item text"; ValueOf then falls back on the full words.
Words Meaning(const Words& words) {
    Words meaning;
    for (auto& word : words)
        if (!In(kindWords, word) && !In(kindWords, Singular(word))) meaning.push_back(word);
    return meaning;
}

bool HasAny(const Words& words, std::string_view list) {
    return std::ranges::any_of(words, [&](auto& word) { return In(list, word); });
}

// Order and repeats do not count, and an empty part is always covered.
bool Covers(const Words& words, const Words& part) {
    return std::ranges::all_of(part, [&](auto& word) { return std::ranges::find(words, word) != words.end(); });
}

void Drop(Words& words, std::string_view list) {
    std::erase_if(words, [&](auto& word) { return In(list, word); });
}

std::string Caption(const Words& words) {
    if (korean)
        if (auto text = InKorean(words); !text.empty()) return text;
    return InEnglish(words);
}

void SetCaptionsInKorean(bool on) { korean = on; }

}  // namespace rt
