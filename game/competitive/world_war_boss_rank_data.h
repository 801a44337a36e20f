// Display data for a world war boss, with one camp on the left and the other on the right.
#pragma once
#include "game/common.h"

namespace game {

struct WorldWarBossRankData {
    static constexpr int LeftCampID = 1, RightCampID = 2;

    Shared<const BattleUnitData> m_Boss;  // may be null
    std::int64_t m_LeftCampScore = 0, m_RightCampScore = 0;
    int OwnCampId = 0;  // the camp that owns the boss; 0 if unowned

    void Init(Shared<const BattleUnitData> boss, const BossRankData& ranking);
    bool LeftWin() const { return OwnCampId == LeftCampID; }
    bool RightWin() const { return OwnCampId == RightCampID; }

    // Unused interface (docs/architecture.md)
    void GenerateFakeData();  // random scores and a random owner, for previews
    int OwnCamp() const { return OwnCampId; }
};

}  // namespace game
