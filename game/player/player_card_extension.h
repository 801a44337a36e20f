// What screens, red dots and tables ask about a card. None of them expects one.
#pragma once
#include "game/player/records/cards/player_card_data.h"

namespace game {

struct PlayerCardExtension {
    static bool CheckHeroUpgrade(const PlayerCardData* card);  // the unit's own question: for soldiers
    static bool CheckHeroBond(const PlayerCardData* card);     // whether a step of the hero's bond can be activated now
    // Stars count as gold from golden cards on; above those all five do.
    static int GetGoldStarCount(const PlayerCardData* card);
};

}  // namespace game
