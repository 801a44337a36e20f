/*
 * Shows what a pass contains and what the player would get at once, and sells it for money or for
 * a game currency. Set fills both lists and picks the purchase handler from the product's price
 * type; the handler finds the product again through the button's handlerId. After a successful
 * purchase both paths close the panel, run the caller's refresh callback and recheck the red dots.
 */
#include "game/ui/shop/passes/ui_novice_buy_pass_panel.h"

#include "game/ui/shop/mall/ui_mart.h"

namespace game {

REGISTER(UINoviceBuyPassPanel)

namespace {

// Paid diamonds offer a way to the deposit page of the shop, free diamonds have their own dialog,
// and other currencies get a plain message.
void ExplainShortage(int currencyId) {
    if (TableUtils::IsDiamond(currencyId)) {
        MessageBoxTable box(
            // "You do not have enough paid diamonds"
            "1254", [] { WithScreen<UIMart>([](UIMart& mart) { mart.OpenMall(UIMart::MallType::Deposit); }); }, [] {});
        box.ConfirmBtnMessage = Game::GetMessage("1305");  // "Go"
        Game::ShowMessageBox(box);
    } else if (TableUtils::IsDiamondFree(currencyId)) {
        Game::ShowMessageBoxDiamond({});
    } else {
        Game::ShowMessageBox("1517", {});  // "You cannot afford this"
    }
}

}  // namespace

void UINoviceBuyPassPanel::Set(int mallId, bool hasBuyPass, const Amounts& allRewardDic, const Amounts& currentRewardDic,
                               Action<> refreshCb) {
    refreshCbCache = std::move(refreshCb);
    SetClickHandler(closeBtn, {this, &UINoviceBuyPassPanel::Hide});
    ListRewards(*allRewardScroll, rewardRef, allRewardDic);
    ListRewards(*currentRewardScroll, rewardRef, currentRewardDic);
    // Set can run again on the same panel. Without clearing, an earlier handler would stay
    // attached and one click could start two purchases.
    confirmBtn->OnClick.Clear();
    // An owned pass still shows its price and rewards, but the button cannot be pressed.
    confirmBtn->SetInteractable(!hasBuyPass);
    if (!hasBuyPass) confirmBtn->handlerId = mallId;

    // The price is read straight from the product, so mallId must belong to one that exists.
    auto product = FindMallProduct(mallId);
    if (product->priceType == moneyPriceType) {
        confirmBtn->OnClick += {this, &UINoviceBuyPassPanel::BuyPassWithCash};
        SetShown(itemIcon, false);
        buyHintText->SetText(StorePriceText(*product));
    } else if (product->priceType >= Currency::Money && product->priceType <= Currency::Ore) {
        confirmBtn->OnClick += {this, &UINoviceBuyPassPanel::BuyPassWithCoin};
        SetShown(itemIcon, true);
        itemIcon->Set(product->priceType);
        buyHintText->SetText(std::to_string(product->priceAmount));
    }
}

void UINoviceBuyPassPanel::BuyPassWithCoin(NorvaneButton& source) {
    auto product = FindMallProduct(source.handlerId);
    if (product->priceType == moneyPriceType) {
        LogError(Format("product {0} is sold for money, not for a currency", product->id));
    } else if (HeldAmount(product->priceType) < product->priceAmount) {
        ExplainShortage(product->priceType);
    } else {
        auto onResponse = [this](DBuyProductWithCoins& response) {
            LogInfo(response.Succeeded() ? "buy shop <b>SUCCESS</b>" : "buy shop <b>Fail</b>");
            // After a failure the panel stays open and nothing is refreshed, so the player can try
            // again.
            if (!response.Succeeded()) return;
            UpdateNoviceQuestPrompt();
            Hide();
            refreshCbCache();
        };
        BuyWithCoins(*product, 1, {this, onResponse});
    }
}

void UINoviceBuyPassPanel::BuyPassWithCash(NorvaneButton& source) {
    auto onBought = [this] {
        Hide();
        refreshCbCache();
        UpdateNoviceQuestPrompt();
    };
    BuyWithMoney(*this, *FindMallProduct(source.handlerId), {this, onBought});
}

}  // namespace game
