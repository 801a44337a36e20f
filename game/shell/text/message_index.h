// Messages that are put together from rows of the tables.
#pragma once
#include "game/common.h"

namespace game {

struct MessageIndex {
    static std::string GetStoryUnlockMsg(int questId);  // which quest of the story opens something
};

}  // namespace game
