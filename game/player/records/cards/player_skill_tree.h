// The player's progress in one skill tree group.
#pragma once
#include "game/common.h"
#include "runtime/base/fields.h"

namespace game {

// Unused interface (docs/architecture.md)
struct PlayerSkillTree {
    int GroupId = 0;
    int Count = 0;
    FIELDS((GroupId, "groupId"), (Count, "count"))

    void UpdateSkillTree(const PlayerSkillTree* other) {
        if (other) *this = *other;
    }
};

}  // namespace game
