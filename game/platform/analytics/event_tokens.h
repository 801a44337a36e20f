// The names that a service for measuring advertisements gives to milestones: short tokens, one list for each edition and kind of
// phone. This edition sends named events instead; others fill in their tokens.
#pragma once
#include "game/common.h"
#include "runtime/base/enumeration.h"
#include "runtime/base/fields.h"
#include "runtime/base/ordered_map.h"

namespace game {

ENUM(EEventEdition, JP, NA, SA)

class EventTokenMap {
public:
    // From the settings of the edition. Without a token a milestone has none.
    static EventTokenMap Load(EEventEdition edition);

    struct LevelToken {
        int level = 0;
        std::string token;
    };
    std::vector<LevelToken> LevelTokens(int prevLevel, int currentLevel) const;  // of each level that was reached on the way
    std::string ChapterToken(int chapter) const;
    LevelToken CombatPowerToken(int oldCP, int newCP) const;  // of the lowest threshold that was passed
    std::string IAPToken(int mallId) const;
    static std::string IAPName(int mallId);

    struct Tokens {
        OrderedMap<int, std::string> level, chapter, combatPower;  // in ascending order
        FIELDS(level, chapter, combatPower)
    };

private:
    EEventEdition edition{};
    Tokens tokens;
};

}  // namespace game
