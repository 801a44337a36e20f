// The cached state of the current world war, Game::WorldWarData(). It lets the map be entered again within a cycle without a
// request, and reveals when the cycle has changed.
#pragma once
#include "game/competitive/forward.h"
#include "game/ui/screen.h"

namespace game {

struct CycleResult {
    std::vector<int> NormalTiles, ResourcesTiles;
    std::vector<float> OutPuts;
    int CampID = 0;
};

struct GameWorldWarData {
    void SetWarDetail(Shared<DGetWarDetail> to);  // also drops the view data of its bosses
    void UpdateWorldWarCache(OrderedMap<int, BaseTileData> tileMap,
                             Shared<DGetWarDetail> dGetWarDetail);  // null keeps the detail
    // Records a boss fight's outcome: the camp that now owns the boss, and the scores of camps 1, 2, ...
    void UpdateBossMap(int questId, int ownCampId, const std::vector<std::int64_t>& campScore);

    Shared<DGetWarDetail> CurGetWarDetailCache;  // the server's latest response, or null
    OrderedMap<int, BaseTileData> tileMapCache;  // the owners, by tile number
    std::int64_t LastNextWarTime = -1;           // the end of the cycle for which the detail was last requested
    int CurWorldWarTimeNum = -1;                 // the cycle number at the last check
    int LastWorldWarTimeNum = -1;                // the one before the last change
    CycleResult lastCycleResult;
    Shared<WorldWarInfo> curWorldWarInfo;
    OrderedMap<int, Ref<WorldWarTile>> RemainTilesDic;  // by tile number
    OrderedMap<EWorldWar_Camp, std::vector<int>> RemainEntranceTilesDic;
};

}  // namespace game
