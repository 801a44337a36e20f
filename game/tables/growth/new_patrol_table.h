// Patrol rewards and durations.
#pragma once
#include "game/tables/table.h"

namespace game {

// The time columns are read as plain minutes, without conversion, so code that works in seconds
// must convert them.
struct NewPatrolData {
    int Index = 0, ItemId = 0, HeroCount = 0, CollectTimeMin = 0, CollectTimeMax = 0;  // minutes since the start
    FIELDS((Index, "id"), (ItemId, "item_id"), (HeroCount, "number"), (CollectTimeMin, "patrol_time"),
           (CollectTimeMax, "max_patrol_time"))
};

using Entity_NewPatrol = RowList<&NewPatrolData::Index, "NewPatrol">;

// Adds no index of its own; rows are found by id.
class NewPatrolTable : public Table<Entity_NewPatrol> {
public:
    explicit NewPatrolTable(Entity_NewPatrol rows) : Table("NewPatrolTable", std::move(rows)) {}
};

}  // namespace game
