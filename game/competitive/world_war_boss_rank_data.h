// A boss of the world war as screens show it: one camp stands on its left, another on its right.
#pragma once
#include "game/common.h"

namespace game {

struct BattleUnitData;
struct BossRankData;

struct WorldWarBossRankData {
    static constexpr int LeftCampID = 1, RightCampID = 2;

    Shared<const BattleUnitData> Boss;  // or none
    std::int64_t LeftCampScore = 0, RightCampScore = 0;
    int OwnCampId = 0;  // whose the boss is, 0: nobody's

    void Init(Shared<const BattleUnitData> boss, const BossRankData& ranking);
    bool LeftWin() const { return OwnCampId == LeftCampID; }
    bool RightWin() const { return OwnCampId == RightCampID; }
};

}  // namespace game
