/*
 * Runs the popup in which a slider sets the number of units to buy. Set prepares the price and the
 * slider's range, and slider changes reach buyCount through UpdateCount. Either buy button passes
 * the total to CheckCurrency, which is given Confirm and Close as its outcomes; Confirm reports
 * the count to the listener.
 */
#include "game/ui/shop/mall/mart_buy_panel.h"

namespace game {

REGISTER_SCREEN(MartBuyPanel, MartBuyPanel::AssetName)

void MartBuyPanel::Offer(std::string contentMsg, std::string sliderTitleMsg, int currencyId, int price, int limit,
                         Action<int> onBuy) {
    WithScreen<MartBuyPanel>([=](MartBuyPanel& panel) {
        panel.Set(contentMsg, sliderTitleMsg, currencyId, price, limit);
        // Listeners of an earlier offer would otherwise be called for this purchase too.
        panel.OnConfirm.Clear();
        panel.OnConfirm += onBuy;
        panel.Open();
    });
}

void MartBuyPanel::Awake() {
    UIPopupBase::Awake();
    buySlider->onValueChanged += {this, [this](float value) { UpdateCount(ToInt(value)); }};
    buyBtn->OnClick += {this, &MartBuyPanel::OnBuy};
    buyFreeBtn->OnClick += {this, &MartBuyPanel::OnBuy};
}

void MartBuyPanel::Set(std::string_view contentMsg, std::string_view sliderTitleMsg, int currency, int productPrice, int limit) {
    currencyId = currency;
    price = productPrice;
    // Has to precede ColorPrice below, because GetCost multiplies by buyCount.
    buyCount = 1;
    bool isFree = currencyId == freePriceType;
    SetShown(buyBtn, !isFree);
    SetShown(itemLayout, !isFree);
    SetShown(buyFreeBtn, isFree);
    if (!isFree) {
        itemLayout->Set(currencyId);
        itemIcon->Set(currencyId);
        ColorPrice(*buyCost, currencyId, GetCost());
    }
    content->SetText(contentMsg);
    buySliderTitle->SetText(sliderTitleMsg);
    buySlider->Set(1, float(GetMaxBuyAmount(limit)), 1);
    UpdateCount(1);
}

int MartBuyPanel::GetMaxBuyAmount(int limit) const {
    // Holding 250 at a price of 100 with a limit of 5 gives 2. A price of 0 skips the division,
    // and the result is then raised to 1.
    std::int64_t affordable = currencyId == freePriceType ? limit : price == 0 ? 0 : HeldAmount(currencyId) / price;
    return int(std::max<std::int64_t>(1, std::min<std::int64_t>(limit, affordable)));
}

void MartBuyPanel::UpdateCount(int count) {
    buyCount = count;
    buyCost->SetText(GeneralUtilities::ToBigNumberString(GetCost()));
}

void MartBuyPanel::OnBuy() {
    Game::CheckCurrency(currencyId, ToInt(double(GetCost())), {this, &MartBuyPanel::Confirm}, {this, &MartBuyPanel::Close});
}

void MartBuyPanel::Confirm() {
    Game::PlayOneShotSFX("sou_045");
    OnConfirm(buyCount);
    Close();
}

}  // namespace game
