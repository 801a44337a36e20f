/*
 * Answers questions about items: how many a player may hold, what their rarity is called, and
 * which belong to a type, group or tab. The list functions filter the rows on each call and sort
 * the result. Only the energy limit depends on the player, through the character table.
 */
#include "game/tables/growth/item_table.h"

#include "game/player/records/player_data.h"
#include "game/player/records/player_stats.h"
#include "game/shell/facade/game_texts.h"
#include "game/tables/growth/character_table.h"
#include "game/tables/table_file.h"

namespace game {

REGISTER(ItemData)
TABLE_FILE(GameTable::Item)

const Shared<const ItemData>& GameTable::ItemData(int id) { return Item->Get(id); }

std::int64_t ItemData::LimitAmount() const {
    auto& player = Game::PlayerData();
    // Other items, and energy before the player's stats are loaded, use the limit from their own
    // row.
    if (Index != Currency::Energy || !player || !player->stats) return Limit;
    return GameTable::CharacterData(player->stats->level)->EnergyMax;
}

std::string ItemData::RarityMsg() const { return Color == EItemColor::Grey ? "" : GameTexts::GetEnumMessage(Rarity()); }

std::vector<ItemTable::RowPtr> ItemTable::GetByType(EItemType type) const {
    auto items = Where([&](auto& item) { return item.Type == type; });
    SortBy(items, &ItemData::Index);
    return items;
}

std::vector<ItemTable::RowPtr> ItemTable::GetGroup(int groupIndex) const {
    auto items = Where([&](auto& item) { return item.ItemGroup == groupIndex; });
    SortBy(items, &ItemData::Index);
    return items;
}

std::vector<ItemTable::RowPtr> ItemTable::GetByLordGroup(ELordItemGroup lordGroup) const {
    auto items = Where([&](auto& item) { return ELordItemGroup(item.LordShowId / 10) == lordGroup; });
    SortBy(items, &ItemData::Index);
    // This second sort must be stable: items with the same LordShowId then stay in the id order
    // made by the first.
    SortBy(items, &ItemData::LordShowId);
    return items;
}

GameTable::List<ItemData> GameTable::GetDefaultQualityEquipmentData() {
    auto items = Item->Where([](auto& item) { return item.IsWeapon() && item.Rarity() == ERarity::N; });
    SortBy(items, &ItemData::Index);
    return items;
}

}  // namespace game
