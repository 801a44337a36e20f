#include "game/competitive/game_world_war_data.h"

#include "game/server/responses/world_war_responses.h"

namespace game {

void GameWorldWarData::UpdateBossMap(int questId, int ownCampId, const std::vector<std::int64_t>& campScore) {
    if (!CurGetWarDetailCache) return;
    auto& boss = CurGetWarDetailCache->bossMap[questId];
    boss.OwnCampId = ownCampId;
    for (int campId = 1; auto score : campScore) boss.CampMap[campId++].score = score;
}

}  // namespace game
