/*
 * Filters tile lists and measures how much of a layout is complete. Filtering works on a copy and
 * keeps order and duplicates.
 */
#include "game/competitive/war_map/world_war_data.h"

namespace game {

REGISTER(WorldWarData)

std::vector<int> WorldWarData::GenerateAvailableTileIndices(std::vector<int> source) {
    std::erase_if(source, [](int entry) { return entry < 0; });
    return source;
}

int WorldWarData::CountCompleteTiles() const {
    // A tile is complete if all nine arrays reach it: one array of 100 entries limits the result
    // to 100.
    return int(std::min({tileGroundPrefabIndices.size(), tileBuildingPrefabIndices.size(), enemyDefenceTileNumbers.size(),
                         playerPVPDefenceTileNumbers.size(), tileCampTypes.size(), tileMainTypes.size(), tileAreaTypes.size(),
                         tileResourceTypes.size(), yRotate.size()}));
}

}  // namespace game
