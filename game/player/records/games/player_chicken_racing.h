// The chicken races of the player, and the bets on those that are still to be run.
#pragma once
#include "game/common.h"
#include "runtime/base/fields.h"
#include "runtime/base/ordered_map.h"

namespace game {

struct RaceChickenData {
    int id = 0;
    std::vector<std::string> action;  // its motions in the race
    float odds = 0;
    FIELDS(id, action, odds)
};

struct ChickenRacingData {
    std::vector<RaceChickenData> chickens;
    int bet = 0;  // the chicken, 0 without a bet
    int amount = 0;
    int reward = 0;
    OrderedMap<int, int> rankDic;  // the rank of each chicken once the race was run
    std::vector<int> exclude;      // chickens that stay out
    FIELDS(chickens, bet, amount, reward, rankDic, exclude)
};

// Kept on the device under these keys.
struct ChickenBet {
    int chickenId = 0;
    int amount = 0;
    FIELDS((chickenId, "Item1"), (amount, "Item2"))
};

struct PlayerChickenRacing {
    std::vector<std::shared_ptr<ChickenRacingData>> ChickenRacingList;  // class 1 first
    OrderedMap<int, ChickenBet> betCacheDic;                            // by class: chosen, not yet run
    int LastRaceClass = 0;
    std::int64_t betCacheDiffTime = 0;  // when the bets last changed
    FIELDS((ChickenRacingList, "chickenRacingList"), (betCacheDic, Local), (LastRaceClass, Local), (betCacheDiffTime, Local))
};

}  // namespace game
