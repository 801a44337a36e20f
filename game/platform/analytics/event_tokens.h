// Event tokens of the attribution service, one list per edition and platform. This edition sends named events instead; other
// editions supply their tokens.
#pragma once
#include "game/common.h"
#include "runtime/base/enumeration.h"
#include "runtime/base/fields.h"
#include "runtime/base/ordered_map.h"

namespace game {

ENUM(EEventEdition, JP, NA, SA)

class EventTokenMap {
public:
    // Loads the edition's settings. An event without a token yields an empty string.
    static EventTokenMap Load(EEventEdition edition);

    struct LevelToken {
        int level = 0;
        std::string token;
    };
    std::vector<LevelToken> LevelTokens(int prevLevel, int currentLevel) const;  // one for each level reached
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
