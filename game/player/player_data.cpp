/*
 * Implements lookups of several player records: a card's unit row, a card by group, the money and
 * the gold stars.
 */
#include "game/player/records/player_data.h"

#include "game/player/player_card_extension.h"
#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/belongings/player_item_inventory.h"
#include "game/player/records/cards/player_card_inventory.h"
#include "game/shell/game.h"
#include "game/tables/battle/battle_unit_table.h"
#include "game/tables/game_table.h"

namespace game {
const std::shared_ptr<const BattleUnitData>& PlayerCardData::UnitData() const { return GameTable::BattleUnitData(cardId); }

std::shared_ptr<PlayerCardData> PlayerCardInventory::GetCardDataByGroup(int group) const {
    // The first match in list order wins. Each card visited needs a row in the unit table, since
    // the row is read unchecked.
    auto found = std::ranges::find_if(cardList, [&](auto& card) { return card->UnitData()->GroupIndex == group; });
    return found == cardList.end() ? nullptr : *found;
}

std::int64_t PlayerItemInventory::Money() const {
    // Money is an ordinary item entry recognized by its uid; a player without that entry has 0.
    auto found = std::ranges::find(itemList, MONEY_KEY, [](auto& item) { return item->uid; });
    return found == itemList.end() ? 0 : (*found)->amount;
}

int PlayerCardExtension::GetGoldStarCount(const PlayerCardData* card) {
    if (!card) return 0;
    auto& unit = *card->UnitData();
    // A golden card with 3 stars gives 3, a higher quality gives 5 whatever its stars, and a lower
    // one 0.
    if (unit.Quality > EQualityColor::Golden) return 5;
    return unit.Quality == EQualityColor::Golden ? unit.Star : 0;
}

}  // namespace game
