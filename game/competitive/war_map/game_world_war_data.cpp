#include "game/competitive/war_map/game_world_war_data.h"

namespace game {

void GameWorldWarData::UpdateWorldWarCache(OrderedMap<int, BaseTileData> tileMap, Shared<DGetWarDetail> dGetWarDetail) {
    tileMapCache = std::move(tileMap);
    if (dGetWarDetail) CurGetWarDetailCache = std::move(dGetWarDetail);
}

void GameWorldWarData::UpdateBossMap(int questId, int ownCampId, const std::vector<std::int64_t>& campScore) {
    if (!CurGetWarDetailCache) return;
    auto& boss = CurGetWarDetailCache->GetBossRankData(questId);
    boss.OwnCampId = ownCampId;
    for (int campId = 1; auto score : campScore) boss.GetCampData(campId++).score = score;
}

}  // namespace game
