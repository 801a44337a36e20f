// A card that somebody owns: a hero or soldiers, and what the hero wears.
#pragma once
#include "game/common.h"

namespace game {

struct PlayerCardData {
    std::string uid;
    int cardId = 0;
    std::vector<std::string> equipments;  // item uids, the one in use first

    const std::shared_ptr<const struct BattleUnitData>& UnitData() const;
};

struct PlayerCardExtension {
    // Stars count as gold from golden cards on; above those all five do. None has none.
    static int GetGoldStarCount(const PlayerCardData* card);
};

}  // namespace game
