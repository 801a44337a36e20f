// The player's chicken races and pending bets.
#pragma once
#include "game/common.h"
#include "runtime/base/fields.h"
#include "runtime/base/ordered_map.h"

namespace game {

struct RaceChickenData {
    int id = 0;
    std::vector<std::string> action;  // animation names for the race
    float odds = 0;
    FIELDS(id, action, odds)
};

struct ChickenRacingData {
    std::vector<RaceChickenData> chickens;
    int bet = 0;  // the chicken, 0 without a bet
    int amount = 0;
    int reward = 0;
    OrderedMap<int, int> rankDic;  // the rank of each chicken once the race was run
    std::vector<int> exclude;      // chickens that do not take part
    FIELDS(chickens, bet, amount, reward, rankDic, exclude)
};

// Stored in the preferences under these keys.
struct ChickenBet {
    int chickenId = 0;
    int amount = 0;
    FIELDS((chickenId, "Item1"), (amount, "Item2"))
};

struct PlayerChickenRacing {
    std::vector<Shared<ChickenRacingData>> ChickenRacingList;  // class 1 first
    FIELDS((ChickenRacingList, "chickenRacingList", InPlace))

    Shared<ChickenRacingData> GetChickenRacingData(int raceClass) const;          // may be null
    void UpdateChickenRacingList(int classId, Shared<ChickenRacingData> source);  // ignores null
    bool hasStarted(int raceClass) const;
    bool hasBet(int raceClass) const;
    bool CheckChickenRacingEntry() const;  // the first class's race is still to be run

    // Pending bets. They are per-session state because a token refresh replaces this record.
    static ChickenBet GetBetCache(int raceClass);
    static void UpdateBetCacheDic(int raceClass, int betChickenId, int betAmount);
    static void RemoveBetCache(int raceClass);
    static int LastRaceClass();
    static void UpdateLastRaceClass(int raceClass);
    static void LoadPlayerChickenRacingCache();  // once per login; only bets placed since 06:00
    static void SavePlayerChickenRacingCache();

    static std::string GetMoveVfxId(const std::string& moveClipName) { return moveClipName + "_effects"; }
    static std::string GetWinVfxId(int chickenId);
    static std::string GetMoveSfxId(int motion);
};

}  // namespace game
