// Products of the shop.
#pragma once
#include "game/common.h"
#include "game/server/responses/d_base.h"
#include "game/tables/enums/shops.h"

namespace game {

ENUM(EMallType, None, Deposit, Package, Subscription, Pass, AP)
ENUM(EMallPosition, None, Deposit, Cash, DiamondFree, Diamond, Topaz, Subscription, First, Pass)
ENUM(ESaleConditionType, None = -1, Quest, HeroId)

struct MallData {
    int id = 0;
    std::string productId;  // the store's product id
    int afterProduct = 0;   // the product offered next, if above 0
    std::string name, name2;
    EMallType type{};
    EMallPosition position{};
    EShopResetType reset{};  // when the purchase count resets
    int order = 0;
    std::string icon, discountIcon, imgUrl, imgUrlBn;
    int priceType = 0;  // 1: paid through the store
    int priceAmount = 0;
    float usdAmount = 0;
    int productLimit = 0;  // unlimited if below 1
    int cashSum = 0;       // minimum total spending to see the offer
    bool onSale = false, recommend = false;
    std::int64_t onTime = 0, offTime = 0;
    int saleByDate = 0;  // weekday (0 is Sunday), or -1 to use the time range
    ESaleConditionType saleConditionType{};
    int saleCondition = 0;  // the quest or unit
    int coinType = 0, coinAmount = 0, giftCoinType = 0, giftAmount = 0, giftLimit = 0;
    int dailyRewardGroup = 0, cardDay = 0;  // of subscriptions
    std::string tip;
    std::vector<int> buffId;
    int bagWorth = 0;
    std::string title, subTitle;
    OrderedMap<int, int> bagReward;  // amounts by item
    FIELDS(id, productId, afterProduct, name, name2, type, position, reset, order, icon, discountIcon, imgUrl, imgUrlBn,
           priceType, priceAmount, usdAmount, productLimit, cashSum, onSale, recommend, onTime, offTime, saleByDate,
           saleConditionType, saleCondition, coinType, coinAmount, giftCoinType, giftAmount, giftLimit, dailyRewardGroup, cardDay,
           tip, buffId, bagWorth, title, subTitle, bagReward)

    std::string PurchaseKey() const { return std::to_string(id); }  // its key in mallLimitMap
    bool OnSale() const;
    bool InStock() const;
    bool IsUnlock() const;
    bool Enable() const { return OnSale() && InStock() && IsUnlock(); }
    std::string ToString() const;
};

struct DMallList : DBase {
    DMallList() : DBase(MessageMode::D_GET_SERVER_INFO) {}
    std::vector<Shared<MallData>> mallList;
    std::vector<Shared<GachaData>> gachaList;
    std::vector<Shared<MallData>> contractList;  // subscriptions
    FIELDS(BASE(DBase), mallList, gachaList, contractList)
};

}  // namespace game
