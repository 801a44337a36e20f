// The treasures on the tiles of the world war.
#pragma once
#include "game/tables/table.h"

namespace game {

struct WorldWarTreasureData {
    // Id is the key of the row list; Group and TileType are ordinary columns.
    int Id = 0, Group = 0, TileType = 0;
    std::string Name, Icon;
    int DropId = 0, AttackTime = 0, BelongTime = 0;
    // TileType is read from "type" and Name from "treasure_name", so the column names cannot be
    // derived from the members.
    FIELDS((Id, "id"), (Group, "group"), (TileType, "type"), (Name, "treasure_name"), (Icon, "icon"), (DropId, "drop_id"),
           (AttackTime, "attack_time"), (BelongTime, "belong_time"))
};

using Entity_Treasure = RowList<&WorldWarTreasureData::Id, "Treasure">;

class WorldWarTreasureTable : public Table<Entity_Treasure> {
public:
    explicit WorldWarTreasureTable(Entity_Treasure rows) : Table("WorldWarTreasureTable", std::move(rows)) {}
};

}  // namespace game
