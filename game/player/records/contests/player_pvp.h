// The arena: how players rank, whom they leave behind to defend them, and who attacks whom.
#pragma once
#include "game/player/records/people/player_symbol_data.h"
#include "runtime/base/enumeration.h"
#include "runtime/base/ordered_map.h"

namespace game {

struct BuffData;
struct PlayerCardData;
struct PlayerItemData;

struct PVPRankData {
    std::string userId;
    std::string uiid;  // the id that players see
    std::string name;
    int level = 0;
    std::vector<PlayerSymbolData> symbol;
    int corpsScore = 0;
    int rankScore = 0;
    int rankNumber = 0;  // the place on the ladder
    int rankStar = 0;    // the tier
    int attackWin = 0;   // this week
    int defenseWin = 0;
    std::int64_t diffTime = 0;  // since when the ladder's reward grows, 0 or less: it does not
    FIELDS(userId, uiid, name, level, symbol, corpsScore, rankScore, rankNumber, rankStar, attackWin, defenseWin, diffTime)
};

struct EnemyBattleUnits {
    std::vector<std::shared_ptr<PlayerCardData>> heroes, soldiers;
    std::vector<std::shared_ptr<PlayerItemData>> items;
    std::vector<std::shared_ptr<PlayerCardData>> links;
    FIELDS(heroes, soldiers, items, links)
};

struct EnemyUnitBuff {
    OrderedMap<int, std::vector<int>> skinBuffMap;  // the buffs of each group of units
    FIELDS(skinBuffMap)
};

struct PVPDefenseData {
    int cardDeckScore = 0;
    std::string battleFieldKey;
    std::string cardDeckIndex;          // the saved deck that defends
    OrderedMap<int, int> positionsMap;  // from the places 1 to 6 to the heroes; counts only if it has all six
    EnemyBattleUnits enemyBattleUnits;
    EnemyUnitBuff enemyUnitBuff;
    FIELDS(cardDeckScore, battleFieldKey, cardDeckIndex, positionsMap, enemyBattleUnits, enemyUnitBuff)

    std::vector<std::shared_ptr<BuffData>> GetUnitSkinBuffList(int groupIndex) const;
};

ENUM(EPVPMatchState, Wait, Win, Lose, DefenseWin)

struct PVPMatchData {
    std::string id;
    EPVPMatchState state{};
    PVPRankData rankData;  // of the opponent, and so the defence
    PVPDefenseData defenseData;
    bool reward = false;
    std::int64_t time = 0;
    std::string mainstoryId;                // the stage that the opponent has reached
    OrderedMap<std::string, int> resource;  // what is at stake
    int loseScore = 0;
    bool loseState = false;
    int loseValue = 0;
    FIELDS(id, state, rankData, defenseData, reward, time, mainstoryId, resource, loseScore, loseState, loseValue)
};

struct PlayerPVP {
    PVPRankData rankData;
    PVPDefenseData defenseData;
    std::vector<std::shared_ptr<PVPMatchData>> matchList;     // whom the player may attack
    std::vector<std::shared_ptr<PVPMatchData>> defensesList;  // by whom the player was attacked
    int attackWinCount = 0;                                   // today
    OrderedMap<int, int> loseList;                            // items that were lost, until the player has seen it
    FIELDS(rankData, defenseData, matchList, defensesList, attackWinCount, loseList)
};

}  // namespace game
