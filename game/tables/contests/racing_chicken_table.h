// The contestants of the chicken race.
#pragma once
#include "game/tables/table.h"

namespace game {

struct RacingChickenData {
    int Index = 0;
    std::string Name, ModelIndex;
    int ActionMode = 0;
    std::string Tip;
    // Each member is paired with its column name, and the two can differ: ModelIndex comes from
    // "tex_id" and ActionMode from "action_mode_id".
    FIELDS((Index, "id"), (Name, "name"), (ModelIndex, "tex_id"), (ActionMode, "action_mode_id"), (Tip, "tip"))
};

using Entity_RacingChicken = RowList<&RacingChickenData::Index, "RacingChicken">;

// Adds no queries of its own; rows are found by Index.
class RacingChickenTable : public Table<Entity_RacingChicken> {
public:
    explicit RacingChickenTable(Entity_RacingChicken rows) : Table("RacingChickenTable", std::move(rows)) {}
};

}  // namespace game
