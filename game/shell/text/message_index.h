// Messages composed from table rows.
#pragma once
#include "game/common.h"

namespace game {

struct MessageIndex {
    static std::string GetStoryUnlockMsg(int questId);  // names the story quest that unlocks a feature
};

}  // namespace game
