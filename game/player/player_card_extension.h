// What screens and tables ask about a card.
#pragma once
#include "game/player/records/cards/player_card_data.h"

namespace game {

struct PlayerCardExtension {
    // Stars count as gold from golden cards on; above those all five do. None has none.
    static int GetGoldStarCount(const PlayerCardData* card);
};

}  // namespace game
