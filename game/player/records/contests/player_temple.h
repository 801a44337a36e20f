// The temple: a ladder of quests against the decks of other players, fought for mana.
#pragma once
#include "game/common.h"
#include "game/tables/enums/talents.h"
#include "game/tables/enums/units.h"
#include "runtime/base/fields.h"
#include "runtime/base/ordered_map.h"

namespace game {

struct PlayerItemData;
struct PVPMatchData;

// Maps are by quest, where nothing else is said.
struct PlayerTemple {
    std::shared_ptr<PlayerItemData> mana;
    std::shared_ptr<PVPMatchData> matchData;                      // the next opponent
    OrderedMap<int, std::shared_ptr<PVPMatchData>> matchHistory;  // whom the player met
    ETempleBuffColor buffColor{};
    std::vector<int> bufferList;  // buffs to choose from, none while there is no choice
    std::vector<int> buffList;    // buffs that were chosen
    OrderedMap<int, int> purchaseMap;
    OrderedMap<int, std::array<bool, 3>> starMap;
    OrderedMap<int, EWeapon> banMap;  // weapons that may not be used
    OrderedMap<int, int> manaMap;
    OrderedMap<int, std::int64_t> timeMap;
    std::int64_t deadlineTime = 0;  // the end of the temple's period
    FIELDS(mana, matchData, matchHistory, buffColor, bufferList, buffList, purchaseMap, starMap, banMap, manaMap, timeMap,
           deadlineTime)
};

}  // namespace game
