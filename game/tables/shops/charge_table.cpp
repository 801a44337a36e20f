/*
 * Finds the price of a paid action by name, and the icon of its currency.
 */
#include "game/tables/shops/charge_table.h"

#include "game/shell/game.h"
#include "game/tables/growth/item_table.h"
#include "game/tables/table_file.h"

namespace game {

REGISTER(ChargeData)
TABLE_FILE(GameTable::Charge)

const Shared<const ChargeData>& GameTable::ChargeData(std::string_view id) { return Charge->Get(id); }

// The icon comes from the currency's item row, so the item table must be filled first.
SpritePtr ChargeData::GetItemIcon() const { return Game::GetWeaponIcon(GameTable::ItemData(Type)->Icon); }

}  // namespace game
