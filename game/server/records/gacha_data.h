// Pools from which heroes and weapons are summoned.
#pragma once
#include "game/server/responses/d_base.h"

namespace game {

ENUM(EPartical, Blue = 1, Green, Orange, Gold)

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

// Given when so many summons are reached.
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
    EPartical partical{};
    int itemId = 0, amount = 0, tenAmount = 0;           // the price of one summon and of ten
    int itemIdSec = 0, amountSec = 0, tenAmountSec = 0;  // the same in another item
    int discountItemId = 0, discountAmount = 0;          // of a single one; no discount if either is below 1
    int freeCount = 0;
    int guarCount = 0;  // after so many summons a good one is certain
    int groupId = 0;
    int questId = 0;  // opens the pool, 0: none
    int order = 0;
    int saleByDate = 0;  // a weekday from 0, Sunday; -1: by its times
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

// What the first summon of a new player shows.
struct DNewbieList : DBase {
    DNewbieList() : DBase(MessageMode::D_GET_SERVER_INFO) {}
    std::vector<ShowData> newbieGacha, extraGacha;
    FIELDS(BASE(DBase), (newbieGacha, "gacha"), (extraGacha, "extra"))
};

}  // namespace game
