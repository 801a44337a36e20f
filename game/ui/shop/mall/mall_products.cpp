/*
 * Fills the mall's product cards and keeps their stock and prices current. MallCard::Set stores
 * the product and draws the shared parts; each subclass calls it first, adds its own price and
 * click handler, and finishes with BuyCheck. Purchases lead back to BuyCheck, which rewrites the
 * limit text and, when nothing is left, takes the card away and calls onSoldOut.
 */
#include "game/ui/shop/mall/mall_products.h"

#include "game/ui/shop/mall/ui_mart.h"

namespace game {

REGISTER(MallCard)
REGISTER(MallCashProduct)
REGISTER(MallProduct)

void MallCard::Set(MallProductPtr data, Action<> soldOutCallback) {
    mallData = std::move(data);
    onSoldOut = std::move(soldOutCallback);
    productName->SetText(mallData->name);
    productName2->SetText(mallData->name2);
    ShowImage();
    reset->SetText(SalePeriodText());
    ShowBadge(*discountBg, *discount, mallData->discountIcon);

    bool isPackage = mallData->type == EMallType::Package;
    tipSign->SetActive(isPackage);
    // Set can run again on the same card, and without the Clear each run would add another
    // handler.
    tipBtn->OnClick.Clear();
    if (isPackage) tipBtn->OnClick += {this, [this] { Game::OpenMartPackageUI(mallData, {}, {this, &MallCard::BuyCheck}); }};
}

void MallCard::OnDisable() {
    if (bg) bg->SetOverrideSprite(nullptr);  // null while the card is being destroyed
}

void MallCard::ShowImage() {
    // A banner URL takes precedence and hides both icons. Otherwise the prefix decides:
    // "ic_item_5" goes to the small icon, "item_101" to the big one.
    bool hasIcon = mallData->imgUrlBn.empty() && !mallData->icon.empty(), isSmall = mallData->icon.starts_with("ic_item");
    smallIconObj->SetActive(hasIcon && isSmall);
    SetShown(bigIcon, hasIcon && !isSmall);
    if (hasIcon) (isSmall ? smallIcon : bigIcon)->SetSprite(Game::GetWeaponIcon(mallData->icon));
    SetBanner(mallData->imgUrlBn, bg);
}

void MallCard::SetBanner(const std::string& url, const Ref<Image>& img) {
    // Removes the previous banner first, so that it does not stay on the card while the new one
    // loads or if there is none.
    img->SetOverrideSprite(nullptr);
    LoadBanner(*this, url, IfRunning::Refuse,
               {img.get(), [img](SpritePtr banner) { img->SetOverrideSprite(std::move(banner)); }});
}

std::string MallCard::SalePeriodText() const {
    // Any value but -1 is shown as ending today at 23:59. Otherwise a positive offTime wins over
    // the reset period.
    if (mallData->saleByDate != -1) {
        auto today = DateTimeUtils::NowSync();
        return Game::GetMessage("2014", today.Month(), today.Day(), "23", "59");  // "Until {0}/{1} {2}:{3}"
    }
    return mallData->offTime > 0 ? SaleEndText(mallData->offTime) : ResetPeriodText(mallData->reset);
}

void MallCashProduct::Set(MallProductPtr data, Action<> soldOutCallback) {
    MallCard::Set(std::move(data), std::move(soldOutCallback));
    price->SetText(StorePriceText(*mallData));
    auto onClicked = [this] {
        Game::EventLogProcessor().SendEvent(EventLogPoint::ClickMallBuyButton, mallData->PurchaseKey());
        OnBuyIAP();
    };
    SetClickHandler(buyBtn, {this, onClicked});

    bool givesCurrency = mallData->coinType >= 1 && mallData->coinAmount >= 1;
    SetShown(currencyIcon, givesCurrency);
    if (givesCurrency) currencyIcon->Set(mallData->coinType);
    currencyAmount->SetText(givesCurrency ? "x" + GeneralUtilities::ToBigNumberString(mallData->coinAmount) : "");
    if (mallData->giftCoinType > 0 && mallData->giftAmount > 0) {
        bonusCurrencyIcon->Set(mallData->giftCoinType);
        bonusCurrencyAmount->SetText("x" + GeneralUtilities::ToBigNumberString(mallData->giftAmount));
    }
    BuyCheck();
}

void MallCashProduct::BuyCheck() {
    // A productLimit below 1 means that the card never sells out, so the text counts the remaining
    // bonuses instead. A giftLimit of -1 keeps the bonus visible even when giftsLeft is below 1.
    if (mallData->productLimit < 1) {
        int giftsLeft = LeftOf(mallData->giftLimit, BoughtCount(mallData->PurchaseKey()));
        limit->SetText(giftsLeft >= 1 ? Game::GetMessage("2013", giftsLeft) : "");  // "Bonuses left: {0}"
        bonusObj->SetActive(giftsLeft >= 1 || mallData->giftLimit == -1);
        return;
    }
    int remaining = RemainingCount(*mallData);
    limit->SetText(StockText(remaining, mallData->productLimit));
    bonusObj->SetActive(false);
    if (remaining > 0) return;
    buyBtn->SetInteractable(false);
    price->SetText(Game::GetMessage("2021"));  // sold out
    // The sold-out card is only hidden here, whereas MallProduct destroys its own.
    GetObject().SetActive(false);
    onSoldOut();
}

void MallProduct::Awake() { subscriptions.Add(EPlayerDataEvent::UpdateItem, {this, &MallProduct::OnCheckPrice}); }

void MallProduct::Set(MallProductPtr data, Action<> soldOutCallback) {
    MallCard::Set(std::move(data), std::move(soldOutCallback));
    bool isFree = mallData->priceType == freePriceType;
    SetShown(currencyIcon, !isFree);
    SetShown(price, !isFree);
    freePrice->SetActive(isFree);
    freePriceEfx->SetActive(isFree);
    if (!isFree) currencyIcon->SetSprite(Game::GetWeaponIcon(GameTable::ItemData(mallData->priceType)->Icon));
    price->SetText(GeneralUtilities::ToBigNumberString(mallData->priceAmount));
    OnCheckPrice();
    SetClickHandler(buyBtn, {this, &MallProduct::OnClickBuy});
    prompt->Set(isFree ? Game::PromptMallFreeProduct.GetNode(mallData->id) : nullptr);
    BuyCheck();
}

void MallProduct::OnCheckPrice() {
    // The subscription starts in Awake, so an item update can arrive before Set has supplied a
    // product.
    if (mallData) ColorPrice(*price, mallData->priceType, mallData->priceAmount);
}

void MallProduct::BuyCheck() {
    limit->SetText(mallData->productLimit < 1 ? "" : StockText(RemainingCount(*mallData), mallData->productLimit));
    if (mallData->InStock()) return;
    // onSoldOut may rebuild the list and destroy this card. The local Ref shows whether the object
    // still exists, and no member is touched after the callback.
    Ref<Object> card = &GetObject();
    onSoldOut();
    if (card) card->Destroy();
}

void MallProduct::OnClickBuy() {
    // A free product is claimed once without the panel; a paid one gets its count from the panel,
    // which calls OnBuy.
    if (mallData->priceType == freePriceType) OnBuy(1);
    else
        UIMart::OpenBuyPanel(mallData->name2, mallData->priceType, mallData->priceAmount, BuyableCount(*mallData),
                             {this, &MallProduct::OnBuy});
}

void MallProduct::OnBuy(int buyCount) {
    // The handler belongs to the game, so that the goods are shown even if the list is rebuilt meanwhile.
    auto onResponse = [card = Ref<MallProduct>(this), product = mallData](DBuyProductWithCoins& response) {
        if (!response.Succeeded()) {
            LogError(Format("buy shop <b>FAIL</b> {0}", response.ReturnCode().Text()));
            return;
        }
        LogInfo("buy shop <b>SUCCESS</b>");
        // The card may be gone by the time the response arrives, but the captured product still
        // lets the result be shown.
        if (card) card->BuyCheck();
        ShowCoinPurchaseResult(*product, response);
    };
    BuyWithCoins(*mallData, buyCount, {Game::UIManager().AsEntity(), onResponse});
}

}  // namespace game
