// Responses to arena commands and to purchases of extra entries.
#pragma once
#include "game/common.h"
#include "game/player/records/progress/player_records.h"
#include "game/server/responses/d_base.h"
#include "runtime/base/values.h"

namespace game {

struct DDefenseData : DBase {
    DDefenseData() : DBase(MessageMode::D_DEFENSEDATA) {}
    FIELDS(BASE(DBase))
};

struct DMatchList : DBase {
    DMatchList() : DBase(MessageMode::D_MATCHLIST) {}
    ChangedItems items;
    int rankNumber = 0;
    // Maybe keeps a list that was not sent apart from one that was sent empty, so test for a value
    // before reading it.
    Maybe<std::vector<Shared<PVPMatchData>>> matchList;
    FIELDS(BASE(DBase), items, rankNumber, matchList)
};

// The mode constant speaks of a quest count, not a buy count, so search for both names when
// tracing this command.
struct DBuyCount : DBase {
    DBuyCount() : DBase(MessageMode::D_BUY_QUEST_COUNT) {}
    ChangedItems Items;
    Maybe<OrderedMap<EQuestType, int>> QuestMap;  // entries bought
    FIELDS(BASE(DBase), (Items, "items"), (QuestMap, "questMap"))
};

struct DGetPvp : DBase {
    DGetPvp() : DBase(MessageMode::D_GET_PVP) {}
    Shared<PVPRankData> rankData;
    Shared<PVPDefenseData> defenseData;
    Maybe<std::vector<Shared<PVPMatchData>>> defensesList;
    int purchaseCount = 0;
    // Holds records by value rather than through Shared, so PlayerMainStoryData must be a complete
    // type in this header.
    OrderedMap<int, PlayerMainStoryData> mainstoryMap;
    Maybe<std::vector<Shared<PVPTopData>>> top1, top2;
    ChangedItems DiffItemData;
    // Turns the usual meaning of Amounts round, since these are losses and not gains. The totals
    // left after the loss are in DiffItemData.
    Amounts DiffItemDetail;  // lost to attackers
    FIELDS(BASE(DBase), rankData, defenseData, defensesList, purchaseCount, mainstoryMap, top1, top2, DiffItemData,
           DiffItemDetail)
};

struct DDefenseReward : DBase {
    DDefenseReward() : DBase(MessageMode::D_DEFENSE_REWARD) {}
    ChangedItems DiffItemData;
    ChangedCards DiffCardData;
    // Like DGetPvp's mainstoryMap this is keyed by an int and holds values, but it goes by a
    // different key.
    OrderedMap<int, PlayerMainStoryData> DiffMainstoryData;
    Shared<PVPMatchData> DiffMatchData;
    int rankScore = 0, rankNumber = 0;
    FIELDS(BASE(DBase), DiffItemData, DiffCardData, DiffMainstoryData, DiffMatchData, rankScore, rankNumber)
};

struct DPvpLeaderboardReward : DBase {
    DPvpLeaderboardReward() : DBase(MessageMode::D_PVP_LEADERBOARD_REWARD) {}
    ChangedItems DiffItemData;
    // For display only. If a player with 100 of an item collects 20, DiffItemData holds 120 and
    // this holds 20, so adding this to the stored total would count the gain twice.
    Amounts CollectList;
    std::int64_t DiffTime = 0;
    FIELDS(BASE(DBase), DiffItemData, CollectList, DiffTime)
};

}  // namespace game
