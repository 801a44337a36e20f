// The cards of the mall's tabs: products for real money, and products that are free or cost a currency.
#pragma once
#include "game/ui/common/subscriptions.h"
#include "game/ui/shop/common/purchases.h"

namespace game {

// Common part of the cards. Set has to come first, because BuyCheck and the click handlers
// dereference mallData without a check.
class MallCard : public Component {
    COMPONENT(MallCard, Component)
    FIELDS(bg, bigIcon, smallIcon, smallIconObj, tipSign, tipBtn, productName, productName2, limit, reset, buyBtn, price,
           discountBg, discount)

public:
    virtual void Set(MallProductPtr data, Action<> soldOutCallback);
    virtual void BuyCheck() = 0;  // shows the purchase limit, and removes a sold-out card
    void SetBanner(const std::string& url, const Ref<Image>& img);

protected:
    void OnDisable() override;

    Ref<NorvaneText> limit, price;
    Ref<NorvaneButton> buyBtn;
    MallProductPtr mallData;
    // Called by BuyCheck when the product has run out, which can already happen inside Set.
    Action<> onSoldOut;

private:
    void ShowImage();
    std::string SalePeriodText() const;

    Ref<Image> bg, bigIcon, smallIcon;
    Ref<Object> smallIconObj, tipSign, discountBg;
    Ref<NorvaneButton> tipBtn;
    Ref<NorvaneText> productName, productName2, reset, discount;
};

// A card paid for with real money. When sold out it disables its button and hides itself, but the
// object stays.
class MallCashProduct : public MallCard {
    COMPONENT(MallCashProduct, MallCard)
    FIELDS(currencyIcon, currencyAmount, bonusObj, bonusCurrencyIcon, bonusCurrencyAmount)

public:
    void Set(MallProductPtr data, Action<> soldOutCallback) override;
    void BuyCheck() override;
    // Passes BuyCheck along as the callback, so that the limit and the bonus can be redrawn after
    // the purchase.
    void OnBuyIAP() { BuyWithMoney(*this, *mallData, {this, &MallCashProduct::BuyCheck}); }

private:
    Ref<ItemIcon> currencyIcon, bonusCurrencyIcon;
    Ref<NorvaneText> currencyAmount, bonusCurrencyAmount;
    Ref<Object> bonusObj;
};

// A card that is free or costs an item. When sold out it destroys its object, so callers should
// not keep using it after Set or BuyCheck without checking a Ref.
class MallProduct : public MallCard {
    COMPONENT(MallProduct, MallCard)
    FIELDS(currencyIcon, freePrice, freePriceEfx, prompt)

public:
    static constexpr int MAX_BUY_COUNT = maxBuyCount;

    void Set(MallProductPtr data, Action<> soldOutCallback) override;
    void BuyCheck() override;
    void OnBuy(int buyCount);
    void OnCheckPrice();

protected:
    void Awake() override;

private:
    void OnClickBuy();

    Ref<Image> currencyIcon;
    Ref<Object> freePrice, freePriceEfx;
    Ref<NorvanePrompt> prompt;
    Subscriptions subscriptions;
};

}  // namespace game
