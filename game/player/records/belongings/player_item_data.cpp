/*
 * Looks up the table rows behind an owned item and its weapon talent on each call, since the
 * records hold only ids. A talent's groupId must be filled in before param() is called.
 */
#include "game/player/records/belongings/player_item_data.h"

#include "game/tables/game_table.h"
#include "game/tables/growth/item_table.h"
#include "game/tables/growth/weapon_talent_table.h"
#include "runtime/base/format.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(WeaponTalentData)
REGISTER(PlayerItemData)

Shared<const WeaponTalentRow> WeaponTalentData::param() const { return (*GameTable::WeaponTalentGroup(groupId))[groupLv]; }

const Shared<const ItemData>& PlayerItemData::Data() const { return GameTable::ItemData(itemId); }

std::string PlayerItemData::ToString() const {
    return Format("{0}, {1}+{2}", Data()->Index, Data()->NameMsg(), Talent() ? Talent()->groupLv : 0);
}

}  // namespace game
