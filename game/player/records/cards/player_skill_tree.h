// How far the player has come in one group of the skill tree.
#pragma once
#include "game/common.h"
#include "runtime/base/fields.h"

namespace game {

struct PlayerSkillTree {
    int GroupId = 0;
    int Count = 0;
    FIELDS((GroupId, "groupId"), (Count, "count"))

    void UpdateSkillTree(const PlayerSkillTree* other) {
        if (other) *this = *other;
    }
};

}  // namespace game
