// The arena leaderboard.
#pragma once
#include "game/player/records/people/user_info.h"

namespace game {

struct PVPTopData {
    PVPRankData rankData;
    PVPDefenseData defenseData;
    UserWorldwar worldwar;
    FIELDS(rankData, defenseData, worldwar)
};

struct PVPLeaderboardData {
    std::vector<Shared<PVPTopData>> top1, top2;
    FIELDS(top1, top2)
};

}  // namespace game
