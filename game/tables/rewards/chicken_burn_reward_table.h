// Point rewards of the chicken burn mini-game.
#pragma once
#include "game/tables/table.h"

namespace game {

struct ChickenBurnRewardData {
    int Index = 0, Point = 0, DropId = 0;
    FIELDS((Index, "id"), (Point, "point"), (DropId, "drop_id"))
};

using Entity_ChickenBurnReward = RowList<&ChickenBurnRewardData::Index, "ChickenBurnReward">;

// There is no index by Point, so finding the reward for a score takes a scan of the rows.
class ChickenBurnRewardTable : public Table<Entity_ChickenBurnReward> {
public:
    // Get throws MissingRow for an unknown id, the default of Table.
    explicit ChickenBurnRewardTable(Entity_ChickenBurnReward rows) : Table("ChickenBurnRewardTable", std::move(rows)) {}
};

}  // namespace game
