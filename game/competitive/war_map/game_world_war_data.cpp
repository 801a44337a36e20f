/*
 * Keeps the cached war detail and tile owners up to date. A detail that is replaced or changed
 * here gets its Init run again, so that view data made from older values is dropped.
 */
#include "game/competitive/war_map/game_world_war_data.h"

namespace game {

void GameWorldWarData::SetWarDetail(Shared<DGetWarDetail> to) {
    CurGetWarDetailCache = std::move(to);
    if (CurGetWarDetailCache) CurGetWarDetailCache->Init();
}

void GameWorldWarData::UpdateWorldWarCache(OrderedMap<int, BaseTileData> tileMap, Shared<DGetWarDetail> dGetWarDetail) {
    tileMapCache = std::move(tileMap);
    if (dGetWarDetail) SetWarDetail(std::move(dGetWarDetail));
}

void GameWorldWarData::UpdateBossMap(int questId, int ownCampId, const std::vector<std::int64_t>& campScore) {
    if (!CurGetWarDetailCache) return;
    auto& boss = CurGetWarDetailCache->GetBossRankData(questId);
    boss.OwnCampId = ownCampId;
    // Scores {10, 20} give camp 1 ten and camp 2 twenty.
    for (int campId = 1; auto score : campScore) boss.GetCampData(campId++).score = score;
    CurGetWarDetailCache->Init();
}

}  // namespace game
