// The ranks of the world war.
#pragma once
#include "game/tables/table.h"

namespace game {

struct WorldWarRankData {
    int Id = 0;
    std::string Name, Icon, Frame;
    int Donate = 0;
    FIELDS((Id, "id"), (Name, "name"), (Icon, "icon"), (Frame, "frame"), (Donate, "donate"))

    std::string NameMsg() const { return MessageOf(Name); }
};

class WorldWarRankTable : public Table<&WorldWarRankData::Id> {
public:
    explicit WorldWarRankTable(Rows rows) : Table("WorldWarRankTable", std::move(rows)) {}
};

}  // namespace game
