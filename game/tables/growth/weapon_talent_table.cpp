/*
 * Turns a flat list of weapon talent rows into groups that map a level to its row, and looks up
 * groups by id. The base gets no rows, as the constructor fills DataMap itself.
 */
#include "game/tables/growth/weapon_talent_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(WeaponTalentRow)
REGISTER(WeaponTalentGroup)
TABLE_FILE(GameTable::WeaponTalent)

const Shared<const WeaponTalentGroup>& GameTable::WeaponTalentGroup(int id) { return WeaponTalent->Get(id); }

WeaponTalentTable::WeaponTalentTable(const Entity_WeaponTalent& rows) : Table("WeaponTalentTable", {}) {
    OrderedMap<int, Shared<game::WeaponTalentGroup>> groups;
    for (auto& row : rows.param) {
        auto& group = groups[row->group_id];
        if (!group) group = MakeShared<game::WeaponTalentGroup>(row->group_id);
        // A level that occurs twice in a group throws instead of replacing the earlier row.
        auto [level, isNew] = group->DataDic.Add(row->talent_lv);
        if (!isNew) ThrowDuplicateKey(rows.ASSET_NAME, Format("group {0}, level {1}", row->group_id, row->talent_lv));
        *level = row;
        // Rows may come in any order of level: 5 followed by 1 must leave 5.
        group->MaxLevel = std::max(group->MaxLevel, row->talent_lv);
    }
    for (auto& [id, group] : groups) DataMap[id] = group;
}

}  // namespace game
