// One flag per star condition of a quest. Normally three, but other lengths from the server are accepted.
#pragma once
#include <algorithm>
#include <initializer_list>
#include "game/common.h"

namespace game {

class QuestStars {
public:
    static constexpr int most = 6;  // further flags are dropped
    static const rt::Type rtType;

    QuestStars() = default;
    QuestStars(std::initializer_list<bool> all) {
        for (bool met : all) Add() = met;
    }
    bool& Add() { return count < most ? flags[count++] : flags[most]; }
    const bool* begin() const { return flags; }
    const bool* end() const { return flags + count; }
    std::size_t size() const { return count; }
    int Count() const { return int(std::count(begin(), end(), true)); }
    friend bool operator==(const QuestStars& a, const QuestStars& b) {
        return std::equal(a.begin(), a.end(), b.begin(), b.end());
    }

private:
    bool flags[most + 1]{};  // the extra element absorbs dropped flags
    unsigned char count = 0;
};

}  // namespace game
