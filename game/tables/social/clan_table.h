// The levels of a clan, by rising experience, and the buffs that each gives.
#pragma once
#include "game/tables/table.h"

namespace game {

struct ClanData {
    int Id = 0;   // the level
    int EXP = 0;  // of the clan, from which on it has the level
    int Group = 0;
    std::array<int, 5> BuffArray{};  // below 1 there is none
    FIELDS((Id, "id"), (EXP, "exp"), (Group, "group"), (BuffArray, "buff_id_#"))

    // What the five buffs add, as the clan's screens list it: power, life, and the damage of three kinds of fighters.
    std::array<float, 5> GetBuffEffectValueArray() const;
};

namespace tables {  // the clan screens have a ClanTable of their own
class ClanTable : public Table<&ClanData::Id> {
public:
    explicit ClanTable(Rows rows) : Table("ClanTable", std::move(rows)) {}

    int GetClanLv(std::int64_t exp) const;
    // Where a level begins: the one that this much experience has reached, and the next. -1 if there is none.
    std::int64_t GetCurrentLVExp(std::int64_t exp) const;
    std::int64_t GetNextLVExp(std::int64_t exp) const;
};
}  // namespace tables

}  // namespace game
