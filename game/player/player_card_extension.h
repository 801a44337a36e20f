// Card queries used by screens, red dots and tables. All accept null.
#pragma once
#include "game/player/records/cards/player_card_data.h"

namespace game {

struct PlayerCardExtension {
    static bool CheckHeroUpgrade(const PlayerCardData* card);  // uses the unit row's check; meant for soldiers
    static bool CheckHeroBond(const PlayerCardData* card);     // whether a step of the hero's bond can be activated now
    // A golden card's stars are gold; higher qualities show all five in gold.
    static int GetGoldStarCount(const PlayerCardData* card);
};

}  // namespace game
