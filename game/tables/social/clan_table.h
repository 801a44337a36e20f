// Clan levels in ascending order of experience, and the buffs of each level.
#pragma once
#include "game/tables/table.h"

namespace game {

struct ClanData {
    int Id = 0;   // the level
    int EXP = 0;  // clan experience needed for this level
    int Group = 0;
    std::array<int, 5> BuffArray{};  // below 1 means no buff
    FIELDS((Id, "id"), (EXP, "exp"), (Group, "group"), (BuffArray, "buff_id_#"))

    // The five buff values in display order: power, HP, and the damage of three weapon types.
    std::array<float, 5> GetBuffEffectValueArray() const;
};

using Entity_Clan = RowList<&ClanData::Id, "Clan">;

namespace tables {  // the clan screens define another ClanTable
class ClanTable : public Table<Entity_Clan> {
public:
    explicit ClanTable(Entity_Clan rows) : Table("ClanTable", std::move(rows)) {}

    int GetClanLv(std::int64_t exp) const;
    // The experience threshold of the current level and of the next level, or -1 if there is no such level.
    std::int64_t GetCurrentLVExp(std::int64_t exp) const;
    std::int64_t GetNextLVExp(std::int64_t exp) const;
};
}  // namespace tables

}  // namespace game
