/*
 * Answers yes-or-no and star questions about a card by combining its unit row with the player's
 * items and unlocks. A null card gives false or 0.
 */
#include "game/player/player_card_extension.h"

#include "game/player/records/belongings/player_item_inventory.h"
#include "game/player/records/player_data.h"
#include "game/player/records/progress/player_unlock.h"
#include "game/shell/game.h"
#include "game/tables/battle/battle_unit_table.h"
#include "game/tables/game_table.h"
#include "game/tables/growth/hero_link_table.h"

namespace game {

bool PlayerCardExtension::CheckHeroUpgrade(const PlayerCardData* card) { return card && card->UnitData()->CanUpgrade(); }

bool PlayerCardExtension::CheckHeroBond(const PlayerCardData* card) {
    auto* gate = Game::PlayerUnlock() ? Game::PlayerUnlock()->Item("TALENT") : nullptr;
    // Checked from the general to the particular; the card is not dereferenced before its null
    // check.
    if (!gate || !gate->IsUnlock() || !card || !card->link || !card->UnitData()->CanUseBond()) return false;
    auto bond = GameTable::HeroLinkData(card->UnitData()->GroupIndex);
    auto& items = Game::PlayerData()->items;
    if (!bond || !items) return false;
    int stars = HeroLinkExtension::GetTotalStarCount(*bond);
    // One step is enough. It must require stars, not be activated yet, and have both its stars and
    // its items covered: a step for 10 stars fails at 9 whatever the player owns.
    return std::ranges::any_of(bond->Items, [&](auto& step) {
        return step.star && !card->link->linkData[step.index] && stars >= step.star &&
               items->GetItemAmount(step.itemId) >= step.itemAmount;
    });
}

int PlayerCardExtension::GetGoldStarCount(const PlayerCardData* card) {
    if (!card) return 0;
    auto& unit = *card->UnitData();
    if (unit.Quality > EQualityColor::Golden) return BattleUnitData::MaxStarCount;
    return unit.Quality == EQualityColor::Golden ? unit.Star : 0;
}

}  // namespace game
