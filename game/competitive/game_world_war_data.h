// What the game remembers of the war that goes on.
#pragma once
#include "game/common.h"

namespace game {

struct DGetWarDetail;

struct GameWorldWarData {
    Shared<DGetWarDetail> CurGetWarDetailCache;  // what the server told last, or none

    // After a fight: whose the boss of that quest is now, and the scores of camps 1, 2 ...
    void UpdateBossMap(int questId, int ownCampId, const std::vector<std::int64_t>& campScore);
};

}  // namespace game
