// Pools from which heroes and weapons are summoned.
#pragma once
#include "game/server/responses/d_base.h"

namespace game {

ENUM(EPartical, Blue = 1, Green, Orange, Gold)  // i.e. particle

struct ShowData {
    int rewardType = 0, rewardId = 0, rewardQty = 0;
    int order = 0, prob = 0;
    std::string video;
    bool show = false;
    FIELDS(rewardType, rewardId, rewardQty, order, prob, video, show)
};

struct ProbData {
    int rewardType = 0, rewardId = 0, rewardQty = 0;
    float prob = 0;
    FIELDS(rewardType, rewardId, rewardQty, prob)
};

// A bonus granted after `count` summons.
struct BonusData {
    int count = 0, rewardId = 0, qty = 0;
    FIELDS(count, rewardId, qty)
};

struct ChooseData {
    int rewardId = 0, rewardType = 0, rewardColor = 0, rewardStar = 0, rewardQty = 0;
    FIELDS(rewardId, rewardType, rewardColor, rewardStar, rewardQty)
};

struct GachaData {
    int id = 0;
    std::string name, imgUrl, video;
    EPartical partical{};                                // i.e. particle
    int itemId = 0, amount = 0, tenAmount = 0;           // the price of one summon and of ten
    int itemIdSec = 0, amountSec = 0, tenAmountSec = 0;  // the alternative price
    int discountItemId = 0, discountAmount = 0;          // of a single summon; no discount if either is below 1
    int freeCount = 0;
    int guarCount = 0;  // a top reward is guaranteed after this many summons; i.e. guarantee
    int groupId = 0;
    int questId = 0;  // unlocks the pool, or 0
    int order = 0;
    int saleByDate = 0;  // weekday (0 is Sunday), or -1 to use the time range
    std::int64_t onTime = 0, offTime = 0;
    std::string tip, tip2;
    std::int64_t startTime = 0, endTime = 0;
    bool checkSpace = false;  // refuses while the weapon inventory is full
    std::vector<ShowData> showReward;
    std::vector<ProbData> probTip;
    std::vector<BonusData> extraReward;
    int chooseItemId = 0;
    std::vector<ChooseData> chooseReward;
    int chooseMessageId = 0;
    FIELDS(id, name, imgUrl, video, partical, itemId, amount, tenAmount, itemIdSec, amountSec, tenAmountSec, discountItemId,
           discountAmount, freeCount, guarCount, groupId, questId, order, saleByDate, onTime, offTime, tip, tip2, startTime,
           endTime, checkSpace, showReward, probTip, extraReward, chooseItemId, chooseReward, chooseMessageId)

    bool IsQuestUnlock() const;
};

// The rewards shown in a new player's first summon.
struct DNewbieList : DBase {
    DNewbieList() : DBase(MessageMode::D_GET_SERVER_INFO) {}
    std::vector<ShowData> newbieGacha, extraGacha;
    FIELDS(BASE(DBase), (newbieGacha, "gacha"), (extraGacha, "extra"))
};

}  // namespace game
