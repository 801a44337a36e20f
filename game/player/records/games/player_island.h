// How far the player has explored the island.
#pragma once
#include "game/common.h"
#include "runtime/base/fields.h"
#include "runtime/base/ordered_map.h"

namespace game {

struct PlayerIslandData {
    std::array<int, 7> nodes{};  // the blocks of a floor: 0 still hidden, 1 to 6 a reward, 7 the exit
    FIELDS((nodes, "node_#"))

    const std::array<int, 7>& GetRewardDataArray() const { return nodes; }
    bool FoundExit() const;
};

struct PlayerIsland {
    OrderedMap<int, PlayerIslandData> islandMap;  // by floor
    int groupId = 0;
    std::int64_t deadlineTime = 0;
    FIELDS((islandMap, "map"), groupId, deadlineTime)

    int GetCurrentFloorIndex() const;  // the first floor whose exit is not found, else the last; 0 without floors
    void UpdateIslandMap(OrderedMap<int, PlayerIslandData> newData) { islandMap = std::move(newData); }
};

}  // namespace game
