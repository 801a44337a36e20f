// Cached state of the current world war.
#pragma once
#include "game/common.h"

namespace game {

struct GameWorldWarData {
    Shared<DGetWarDetail> CurGetWarDetailCache;  // the server's latest response, or null

    // Records a boss fight's outcome: the camp that now owns the boss, and the scores of camps 1, 2, ...
    void UpdateBossMap(int questId, int ownCampId, const std::vector<std::int64_t>& campScore);
};

}  // namespace game
