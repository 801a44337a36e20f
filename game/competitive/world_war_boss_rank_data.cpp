#include "game/competitive/world_war_boss_rank_data.h"

#include "game/server/responses/world_war_responses.h"

namespace game {

void WorldWarBossRankData::Init(Shared<const BattleUnitData> boss, const BossRankData& ranking) {
    auto scoreOf = [&](int campId) {
        auto* camp = ranking.CampMap.Find(campId);
        return camp ? camp->score : 0;
    };
    Boss = std::move(boss);
    LeftCampScore = scoreOf(LeftCampID);
    RightCampScore = scoreOf(RightCampID);
    OwnCampId = ranking.OwnCampId;
}

}  // namespace game
