// The levels of a clan, by rising experience, and the buffs that each gives.
#pragma once
#include "game/tables/table.h"

namespace game {

struct ClanData {
    int Id = 0, EXP = 0, Group = 0;
    std::array<int, 5> BuffArray{};
    FIELDS((Id, "id"), (EXP, "exp"), (Group, "group"), (BuffArray, "buff_id_#"))
};

namespace tables {  // the clan screens have a ClanTable of their own
class ClanTable : public Table<&ClanData::Id> {
public:
    explicit ClanTable(Rows rows) : Table("ClanTable", std::move(rows)) {}
};
}  // namespace tables

}  // namespace game
