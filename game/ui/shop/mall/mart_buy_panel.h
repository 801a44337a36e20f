// Lets the player choose how many units to buy, and checks that they can pay before it confirms.
#pragma once
#include "game/ui/shop/common/purchases.h"

namespace game {

class MartBuyPanel : public UIPopupBase {
    COMPONENT(MartBuyPanel, UIPopupBase)
    FIELDS(content, buySlider, buySliderTitle, buyBtn, buyFreeBtn, buyCost, itemIcon, itemLayout)

public:
    static constexpr const char* AssetName = "ui_mart_buy_panel";
    using OnConfirmEvent = Event<int>;

    // Fetches the panel and opens it with onBuy as its only listener.
    static void Offer(std::string contentMsg, std::string sliderTitleMsg, int currencyId, int price, int limit,
                      Action<int> onBuy);

    void Set(std::string_view contentMsg, std::string_view sliderTitleMsg, int currency, int productPrice, int limit);
    int GetMaxBuyAmount(int limit) const;  // at least 1, also if the player cannot pay for it
    void UpdateCount(int count);
    std::int64_t GetCost() const { return std::int64_t(price) * buyCount; }

    OnConfirmEvent OnConfirm;

protected:
    void Awake() override;

private:
    void OnBuy();
    void Confirm();

    Ref<NorvaneText> content, buySliderTitle, buyCost;
    Ref<NorvaneSlider> buySlider;
    Ref<NorvaneButton> buyBtn, buyFreeBtn;
    Ref<ItemIcon> itemIcon;
    Ref<ItemLayout> itemLayout;
    int currencyId = 0, price = 0, buyCount = 1;

public:
    // Unused interface (docs/architecture.md)
    bool IsCurrencyEnough() const { return HeldAmount(currencyId) >= GetCost(); }
};

}  // namespace game
