/*
 * Fills the boss display data from a ranking, or with random values. The left and right scores
 * come from fixed camp ids, and the owner decides which side counts as winning.
 */
#include "game/competitive/world_war_boss_rank_data.h"

#include "game/server/responses/world_war_responses.h"
#include "runtime/base/random.h"

namespace game {

void WorldWarBossRankData::Init(Shared<const BattleUnitData> boss, const BossRankData& ranking) {
    auto scoreOf = [&](int campId) {
        auto* camp = ranking.CampMap.Find(campId);
        // A camp absent from the ranking scores 0.
        return camp ? camp->score : 0;
    };
    m_Boss = std::move(boss);
    m_LeftCampScore = scoreOf(LeftCampID);
    m_RightCampScore = scoreOf(RightCampID);
    OwnCampId = ranking.OwnCampId;
}

void WorldWarBossRankData::GenerateFakeData() {
    m_LeftCampScore = Random::visuals.Range(99, 999999);
    m_RightCampScore = Random::visuals.Range(99, 999999);
    OwnCampId = Random::visuals.Range(0, 3);
}

}  // namespace game
