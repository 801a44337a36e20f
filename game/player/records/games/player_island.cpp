#include "game/player/records/games/player_island.h"

#include "runtime/base/type.h"

#include <algorithm>

namespace game {

REGISTER(PlayerIslandData)
REGISTER(PlayerIsland)

bool PlayerIslandData::FoundExit() const { return std::ranges::count(nodes, 7) > 0; }

int PlayerIsland::GetCurrentFloorIndex() const {
    int highest = 0;
    for (auto& [floor, blocks] : islandMap) highest = std::max(highest, floor);
    for (auto& [floor, blocks] : islandMap)
        if (floor == highest || !blocks.FoundExit()) return floor;
    return 0;
}

}  // namespace game
