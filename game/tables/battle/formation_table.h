// Buffs that a deck earns for several cards of one weapon type, or for having every weapon type.
#pragma once
#include "game/tables/enums/units.h"
#include "game/tables/table.h"

namespace game {

struct FormationData {
    int Index = 0;
    std::string Name;
    EWeapon JobWeaponType{};
    int special = 0, RequireCount = 0, last = 0, BuffId = 0;
    FIELDS((Index, "id"), (Name, "name"), (JobWeaponType, "type"), special, (RequireCount, "count"), last, (BuffId, "buff_id"))

    bool IsSpecialType() const { return special == 1; }
    bool IsLast() const { return last == 1; }  // the highest tier for its weapon type
    std::string NameMsg() const { return MessageOf(Name); }
};

using Entity_Formation = RowList<&FormationData::Index, "Formation">;

class FormationTable : public Table<Entity_Formation> {
public:
    explicit FormationTable(Entity_Formation rows) : Table("FormationTable", std::move(rows)) {}
};

}  // namespace game
