// The talents of equipment: groups, with a buff for each level.
#pragma once
#include "game/tables/table.h"

namespace game {

struct WeaponTalentRow {
    int id = 0, talent_lv = 0, group_id = 0, buff_id = 0;
    FIELDS(id, talent_lv, group_id, buff_id)
};

struct WeaponTalentGroup {
    int GroupId = 0, MaxLevel = 0;
    OrderedMap<int, Shared<const WeaponTalentRow>> DataDic;  // by level
    FIELDS(GroupId, MaxLevel, DataDic)

    // Returns null for level 0 and throws for any other missing level.
    Shared<const WeaponTalentRow> operator[](int level) const { return level ? DataDic.At(level) : nullptr; }
};

using Entity_WeaponTalent = RowList<&WeaponTalentRow::id, "WeaponTalent">;

// Its rows are the groups.
class WeaponTalentTable : public Table<RowList<&WeaponTalentGroup::GroupId, "WeaponTalent">> {
public:
    using Rows = Entity_WeaponTalent;
    explicit WeaponTalentTable(const Entity_WeaponTalent& rows);
};

}  // namespace game
