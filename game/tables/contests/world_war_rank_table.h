// The ranks of the world war.
#pragma once
#include "game/tables/table.h"

namespace game {

struct WorldWarRankData {
    int Id = 0;
    std::string Name, Icon, Frame;
    int Donate = 0;
    int Rank = 0, RewardID = 0, RewardCount = 0, BuffId_1 = 0;  // read by screens, but not filled by any column
    float Discount = 0;
    FIELDS((Id, "id"), (Name, "name"), (Icon, "icon"), (Frame, "frame"), (Donate, "donate"))

    std::string NameMsg() const { return MessageOf(Name); }
};

using Entity_WorldWarRank = RowList<&WorldWarRankData::Id, "WorldWarRank">;

class WorldWarRankTable : public Table<Entity_WorldWarRank> {
public:
    explicit WorldWarRankTable(Entity_WorldWarRank rows) : Table("WorldWarRankTable", std::move(rows)) {}
};

}  // namespace game
