// The card of one product of an item shop, a collaboration shop or a world war shop.
#pragma once
#include "game/competitive/widgets/pvp_icons.h"
#include "game/competitive/widgets/rank_type.h"
#include "game/ui/common/subscriptions.h"
#include "game/ui/shop/common/purchases.h"

namespace game {

bool IsCollabShopOpen(int shopId);
bool IsSoldOut(const ShopProductData& product);

class ShopProduct : public Component {
    COMPONENT(ShopProduct, Component)
    FIELDS(productName, productIcon, limit, reset, currencyIcon, priceText, buyBtn, pvpLock, pvpLockTierIcon, worldWarLock,
           worldWarRankIcon)

public:
    static constexpr int MAX_BUY_COUNT = maxBuyCount;

    void Set(const ShopProductData& data);  // show the card first: a sold-out one undoes what Awake did
    void BuyCheck();
    void OnBuy(int buyCount);
    void OnCheckPrice() { ColorPrice(*priceText, productData.CurrencyId, price); }

protected:
    void Awake() override;

private:
    void SetLocks();
    void OnClickBuy();

    Ref<NorvaneText> productName, limit, reset, priceText;
    Ref<ItemReward> productIcon;
    Ref<Image> currencyIcon;
    Ref<NorvaneButton> buyBtn;
    Ref<Object> pvpLock, worldWarLock;
    Ref<PVPTierIcon> pvpLockTierIcon;
    Ref<RankType> worldWarRankIcon;
    ShopProductData productData;
    int price = 0;
    bool isPvpLock = false, isWorldWarLock = false;
    Subscriptions subscriptions;
};

}  // namespace game
