// Responses to mission, pass and collection commands. Point and reward lists contain everything claimed so far.
#pragma once
#include <set>
#include "game/common.h"
#include "game/server/responses/d_base.h"
#include "runtime/base/values.h"

namespace game {

// Adds no fields, so the quests themselves are not here. Any progress arrives in the members
// inherited from DBase.
struct DGetLordQuest : DBase {
    DGetLordQuest() : DBase(MessageMode::D_GET_LORD_QUEST) {}
    FIELDS(BASE(DBase))
};

struct DReceivePt : DBase {
    DReceivePt() : DBase(MessageMode::D_RECEIVE_PT) {}
    // The key is "type", not the member name, so look for that in the JSON.
    int CareerType = 0;
    // Since the list covers earlier claims too, assign it to the local list. Appending it would
    // leave duplicates.
    Maybe<std::vector<int>> PtList;
    Maybe<OrderedMap<int, int>> RecordMap;
    ChangedItems Items;
    Amounts diffItems;
    FIELDS(BASE(DBase), (CareerType, "type"), (PtList, "ptList"), (RecordMap, "recordMap"), (Items, "items"), diffItems)
};

struct DBuyPt : DBase {
    DBuyPt() : DBase(MessageMode::D_BUY_PT) {}
    // Maybe keeps a value of 0 apart from no value at all.
    Maybe<int> BuyPt;
    ChangedItems Items;
    FIELDS(BASE(DBase), (BuyPt, "buyPt"), (Items, "items"))
};

struct DReceiveLordReward : DBase {
    DReceiveLordReward() : DBase(MessageMode::D_RECEIVE_LORD_REWARD) {}
    // Three separate lists, each with its own Maybe, so one can be updated while the others are
    // absent. Test each before replacing local data.
    Maybe<std::vector<int>> RewardList, PassList, GuideRewardList;
    Maybe<OrderedMap<int, int>> RecordMap;
    ChangedItems Items;
    ChangedCards cards;
    Shared<EventPassData> NovicePass;
    // All three are amounts for display. The balances to store are in Items, and the cards in
    // cards.
    Amounts diffItems, FixedReward, BonusReward;
    FIELDS(BASE(DBase), (RewardList, "rewardList"), (PassList, "passList"), (GuideRewardList, "guideRewardList"),
           (RecordMap, "recordMap"), (Items, "items"), cards, (NovicePass, "novicePass"), diffItems, (FixedReward, "fixedReward"),
           (BonusReward, "bonusReward"))
};

struct DGetDailyReward : DBase {
    DGetDailyReward() : DBase(MessageMode::D_GET_DAILY_REWARD) {}
    ChangedItems Items;
    // Plain amounts by id, although the summon responses use the key "rewardUi" for a list of
    // GachaRewardUIData. The two cannot share parsing code.
    Amounts RewardUi;
    Shared<DailyRewardMapData> DailyRewardMap;
    ChangedMails DiffMailData;
    FIELDS(BASE(DBase), (Items, "items"), (RewardUi, "rewardUi"), (DailyRewardMap, "dailyRewardMap"),
           (DiffMailData, "diffMailData"))
};

struct DReceiveBadgeReward : DBase {
    DReceiveBadgeReward() : DBase(MessageMode::D_RECEIVE_BADGE_REWARD) {}
    // A set, so a badge reward appears once and in ascending order, where the other responses use
    // vectors.
    Maybe<std::set<int>> RewardList;
    Maybe<OrderedMap<int, int>> RecordMap, score;
    ChangedItems Items;
    Amounts diffItems;
    FIELDS(BASE(DBase), (RewardList, "rewardList"), (RecordMap, "recordMap"), score, (Items, "items"), diffItems)
};

struct DFastReceiveLordReward : DBase {
    DFastReceiveLordReward() : DBase(MessageMode::D_FAST_RECEIVE_LORD_REWARD) {}
    Maybe<std::vector<int>> RewardList, PassList;
    ChangedItems Items;
    ChangedCards cards;
    // Uses 64-bit amounts instead of the Amounts alias, because a sum over many rewards can
    // outgrow an int. Two rewards of 1,500,000,000 make 3,000,000,000, above the limit of
    // 2,147,483,647.
    OrderedMap<int, std::int64_t> DiffItems;
    Amounts FixedReward, BonusReward;
    FIELDS(BASE(DBase), (RewardList, "rewardList"), (PassList, "passList"), (Items, "items"), cards, (DiffItems, "diffItems"),
           (FixedReward, "fixedReward"), (BonusReward, "bonusReward"))
};

// Reports only the claimed rewards and has no item list of its own, unlike the other reward
// responses here.
struct DReceiveCollectReward : DBase {
    DReceiveCollectReward() : DBase(MessageMode::D_RECEIVE_COLLECT_REWARD) {}
    Maybe<std::vector<int>> RewardList;
    FIELDS(BASE(DBase), (RewardList, "rewardList"))
};

}  // namespace game
