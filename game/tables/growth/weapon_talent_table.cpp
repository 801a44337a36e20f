#include "game/tables/growth/weapon_talent_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(WeaponTalentRow)
REGISTER(WeaponTalentGroup)
TABLE_FILE("WeaponTalent", GameTable::WeaponTalent)

const Shared<const WeaponTalentGroup>& GameTable::WeaponTalentGroup(int id) { return WeaponTalent->Get(id); }

WeaponTalentTable::WeaponTalentTable(const Rows& list) : Table("WeaponTalentTable", {}) {
    OrderedMap<int, Shared<game::WeaponTalentGroup>> groups;
    std::set<int> ids;
    for (auto& row : list.rows) {
        if (!ids.insert(row->id).second) ThrowDuplicateKey(list.file, row->id);
        auto& group = groups[row->group_id];
        if (!group) group = MakeShared<game::WeaponTalentGroup>(row->group_id);
        auto [level, isNew] = group->DataDic.Add(row->talent_lv);
        if (!isNew) ThrowDuplicateKey(list.file, Format("group {0}, level {1}", row->group_id, row->talent_lv));
        *level = row;
        group->MaxLevel = std::max(group->MaxLevel, row->talent_lv);
    }
    for (auto& [id, group] : groups) DataMap[id] = group;
}

}  // namespace game
