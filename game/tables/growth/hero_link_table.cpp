/*
 * Loads the hero bonds and adds up the gold stars that the player's cards contribute to one.
 */
#include "game/tables/growth/hero_link_table.h"

#include "game/player/player_card_extension.h"
#include "game/player/records/cards/player_card_inventory.h"
#include "game/player/records/player_data.h"
#include "game/shell/game.h"
#include "game/tables/table_file.h"

namespace game {

REGISTER(HeroLinkItem)
REGISTER(HeroLinkData)
TABLE_FILE(GameTable::HeroLink)

const Shared<const HeroLinkData>& GameTable::HeroLinkData(int id) { return HeroLink->Get(id); }

void HeroLinkData::AfterRead() {
    // The index is not among the columns, so each tier takes its position, 0 to 4.
    for (std::size_t i = 0; i < Items.size(); ++i) Items[i].index = int(i);
}

// Returns 0 as long as the player data or the cards are not loaded.
int HeroLinkExtension::GetTotalStarCount(const HeroLinkData& link) {
    auto& player = Game::PlayerData();
    int stars = 0;
    if (player && player->cards)
        for (int group : link.HeroGroup)
            stars += PlayerCardExtension::GetGoldStarCount(player->cards->GetCardDataByGroup(group).get());
    return stars;
}

}  // namespace game
