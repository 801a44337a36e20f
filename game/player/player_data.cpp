#include "game/player/player_data.h"

#include "game/shell/game.h"
#include "game/tables/battle/battle_unit_table.h"
#include "game/tables/game_table.h"

namespace game {
namespace {

std::shared_ptr<PlayerData> player;

}  // namespace

const std::shared_ptr<PlayerData>& Game::PlayerData() { return player; }
void Game::AssignPlayerData(std::shared_ptr<game::PlayerData> source) { player = std::move(source); }

const std::shared_ptr<const BattleUnitData>& PlayerCardData::UnitData() const { return GameTable::BattleUnitData(cardId); }

std::shared_ptr<PlayerCardData> PlayerCardInventory::GetCardDataByGroup(int group) const {
    auto found = std::ranges::find_if(cards, [&](auto& card) { return card->UnitData()->GroupIndex == group; });
    return found == cards.end() ? nullptr : *found;
}

int PlayerCardExtension::GetGoldStarCount(const PlayerCardData* card) {
    if (!card) return 0;
    auto& unit = *card->UnitData();
    if (unit.Quality > EQualityColor::Golden) return 5;
    return unit.Quality == EQualityColor::Golden ? unit.Star : 0;
}

}  // namespace game
