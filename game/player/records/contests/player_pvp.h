// Arena records: rankings, defense decks and matches.
#pragma once
#include "game/common.h"
#include "game/player/records/people/player_symbol_data.h"
#include "runtime/base/enumeration.h"
#include "runtime/base/ordered_map.h"
#include "runtime/base/values.h"

namespace game {

struct PVPRankData {
    std::string userId;
    std::string uiid;  // the id that players see
    std::string name;
    int level = 0;
    std::vector<PlayerSymbolData> symbol;
    int corpsScore = 0;
    int rankScore = 0;
    int rankNumber = 0;  // ladder position
    int rankStar = 0;    // the tier
    int attackWin = 0;   // this week
    int defenseWin = 0;
    std::int64_t diffTime = 0;  // when the ladder reward started accruing; 0 or less if it is not
    FIELDS(userId, uiid, name, level, symbol, corpsScore, rankScore, rankNumber, rankStar, attackWin, defenseWin, diffTime)
};

struct EnemyBattleUnits {
    std::vector<Shared<PlayerCardData>> heroes, soldiers;
    std::vector<Shared<PlayerItemData>> items;
    std::vector<Shared<PlayerCardData>> links;
    FIELDS(heroes, soldiers, items, links)
};

struct EnemyUnitBuff {
    OrderedMap<int, std::vector<int>> skinBuffMap;  // the buffs of each group of units
    FIELDS(skinBuffMap)
};

struct PVPDefenseData {
    int cardDeckScore = 0;
    std::string battleFieldKey = "pvp_defense_1";
    std::string cardDeckIndex;          // the saved deck that defends
    OrderedMap<int, int> positionsMap;  // slots 1 to 6 to heroes; used only if all six are present
    EnemyBattleUnits enemyBattleUnits;
    EnemyUnitBuff enemyUnitBuff;
    FIELDS(cardDeckScore, battleFieldKey, cardDeckIndex, positionsMap, enemyBattleUnits, enemyUnitBuff)

    bool IsDefenseValid() const { return !CheckBattleUnitsEmpty(); }
    bool CheckBattleUnitsEmpty() const { return enemyBattleUnits.heroes.empty() && enemyBattleUnits.soldiers.empty(); }
    std::vector<Shared<BuffData>> GetUnitSkinBuffList(int groupIndex) const;

    // Unused interface (docs/architecture.md)
    void UpdateDefenseData(std::string battleFieldKey, std::string cardDeckIndex, OrderedMap<int, int> positionsMap);
};

ENUM(EPVPMatchState, Wait, Win, Lose, DefenseWin)

struct PVPMatchData {
    std::string id;
    EPVPMatchState state{};
    Maybe<PVPRankData> rankData;  // the opponent's rank and defense; optional
    Maybe<PVPDefenseData> defenseData;
    bool reward = false;
    std::int64_t time = 0;
    std::string mainstoryId;                // the stage that the opponent has reached
    OrderedMap<std::string, int> resource;  // what is at stake
    int loseScore = 0;
    bool loseState = false;
    int loseValue = 0;
    FIELDS(id, state, rankData, defenseData, reward, time, mainstoryId, resource, loseScore, loseState, loseValue)

    bool isGoalkeeper() const;  // a server-controlled tier keeper, not a real player
};

struct PlayerPVP {
    using Matches = std::vector<Shared<PVPMatchData>>;

    PVPRankData rankData;
    PVPDefenseData defenseData;
    Matches matchList;              // available opponents
    Matches defensesList;           // attacks on the player
    int attackWinCount = 0;         // today
    OrderedMap<int, int> loseList;  // lost items, kept until shown to the player
    FIELDS(rankData, defenseData, matchList, defensesList, attackWinCount, loseList)

    int purchaseCount() const;                                  // attacks that were bought today
    const Shared<const ChargeData>& GetBuyCountCharge() const;  // price of the next attack
    bool isAdvancedMode() const;

    void UpdateRankData(PVPRankData to) { rankData = std::move(to); }
    void UpateDefenseData(PVPDefenseData to) { defenseData = std::move(to); }  // i.e. update
    void UpdateRankScore(int to) { rankData.rankScore = to; }
    void UpdateRankNumber(int to);
    void UpdateRankStar(int to);  // a promotion flags the new tier and its map for the arena screen
    void UpdateWeeklyAttackWin(int to) { rankData.attackWin = to; }
    void UpdateDailyAttackWin(int to) { attackWinCount = to; }
    void UpdateDiffTime(std::int64_t to) { rankData.diffTime = to; }
    void UpdateMatchList(Matches to) { matchList = std::move(to); }
    void UpdateDefenseList(Matches to);
    // Replaces the match with the same id, if any.
    void UpdateSingleMatchData(const Shared<PVPMatchData>& match);
    void UpdateSingleDefenseData(const Shared<PVPMatchData>& match);
    void UpdatePurchaseCount();  // the count is stored in PlayerPurchaseData
    void UpdateLoseList(int item, int amount) { loseList[item] += amount; }
    void ClearLostList();  // after the losses were shown
};

}  // namespace game
