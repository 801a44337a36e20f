#include "game/ui/shop/subscriptions/subs_products.h"

#include "game/ui/shop/subscriptions/ui_mart_subs.h"

namespace game {

REGISTER(SubsCard)
REGISTER(SubsProduct)
REGISTER(UIPassTip)
REGISTER(SubsPassProduct)

namespace {

void ShowCurrencyIcon(const Ref<Image>& icon, const MallData& product) {
    bool isCurrency = product.priceType > moneyPriceType;
    SetShown(icon, isCurrency);
    if (isCurrency) icon->SetSprite(Game::GetWeaponIcon(GameTable::ItemData(product.priceType)->Icon));
}

}  // namespace

void SubsCard::Awake() {
    buyBtn->OnClick += {this, &SubsCard::OnClickBuyButton};
    buyCashBtn->OnClick += {this, &SubsCard::OnBuyIAP};
}

void SubsCard::OnEnable() { subscriptions.Add(EPlayerDataEvent::UpdateItem, {this, &SubsCard::OnCheckCurrencyPrice}); }

void SubsCard::OnDisable() {
    subscriptions.Clear();
    if (banner) SetSpriteOrDisable(*banner, nullptr);
}

void SubsCard::Fill(const std::string& priceSuffix) {
    productName->SetText(mallData->name);
    productName2->SetText(mallData->name2);
    content->SetText(mallData->tip);
    LoadBannerInto(*this, banner, mallData->imgUrl, IfRunning::Refuse);
    deadline->SetText(SaleEndText(mallData->offTime));

    bool isMoney = mallData->priceType == moneyPriceType, isFree = mallData->priceType == freePriceType;
    SetShown(buyCashBtn, isMoney);
    SetShown(buyBtn, !isMoney);
    if (isMoney) buyCashPrice->SetText(StorePriceText(*mallData) + priceSuffix);
    ShowCurrencyIcon(buyIcon, *mallData);
    SetShown(buyPrice, !isFree);
    buyPrice->SetText(GeneralUtilities::ToBigNumberString(mallData->priceAmount) + priceSuffix);
    buyFreePrice->SetActive(isFree);
    freePriceEfx->SetActive(isFree);
    OnCheckCurrencyPrice();
}

void SubsCard::OnCheckCurrencyPrice() {
    if (mallData && mallData->priceType > moneyPriceType) ColorPrice(*buyPrice, mallData->priceType, mallData->priceAmount);
}

void SubsCard::OnClickBuyButton() {
    if (mallData->priceType == moneyPriceType)
        // "Must not be priced in cash"
        LogError(Format("::{1}::  商品編號[{0}]的價格類型不應為1(現金)", mallData->id, GetType().name));
    else Game::CheckCurrency(mallData->priceType, mallData->priceAmount, {this, &SubsCard::OnBuy});
}

void SubsCard::OnBuy() {
    auto onResponse = [this](DBuyProductWithCoins& response) {
        LogInfo(response.Succeeded() ? "buy subs <b>SUCCESS</b>" : "buy subs <b>FAIL</b>");
        if (!response.Succeeded()) return;
        ShowSubscribed(*mallData);
        OnBought();
    };
    BuyWithCoins(*mallData, 1, {this, onResponse});
}

void SubsCard::OnBought() {
    Set(mallData);
    Game::AddOrUpdateMartSubsNode(mallData->id);
}

void SubsProduct::Awake() {
    SubsCard::Awake();
    getRewardBtn->OnClick += {this, &SubsProduct::OnGetReward};
}

void SubsProduct::Set(MallProductPtr data) {
    mallData = std::move(data);
    Fill(ExtensionSuffix(mallData->id));
    ShowBadge(*remainingDaysBg, *remainingDays, RemainingDaysText(SubscriptionTimeLeft(mallData->id)));

    auto& purchases = *Game::PlayerData()->purchase;
    auto* contract = purchases.GetActiveContract(mallData->id);
    rewardDay = contract ? contract->Today() : 1;
    auto today = GameTable::DailyReward->First(
        [this](auto& row) { return row.Group == mallData->dailyRewardGroup && row.Day == rewardDay; });
    FillGiftSlots(rewards, today ? std::span(today->Rewards) : std::span<const ItemCount>(), contract && contract->GetReward());
    SetShown(getRewardBtn, contract && !contract->GetReward());

    bool isLimited = mallData->productLimit >= 1;
    int remaining = LeftOf(mallData->productLimit, purchases.GetActiveContractCount(mallData->id));
    limit->SetText(isLimited ? StockText(remaining, mallData->productLimit) : "");
    soldoutBtn->SetActive(!mallData->OnSale() || (isLimited && remaining < 1));
}

void SubsProduct::OnGetReward() {
    auto onReceived = [this] {
        SetShown(getRewardBtn, false);
        for (auto& slot : rewards) slot->SetCheckerActive(true);
    };
    ReceiveContractGift(mallData->id, {this, onReceived});
}

void UIPassTip::Set(MallProductPtr data, const Amounts& allRewardDic, const Amounts& currentRewardDic) {
    mallData = std::move(data);
    bool isMoney = mallData->priceType == moneyPriceType;
    SetShown(buyCashBtn, isMoney);
    SetShown(buyBtn, !isMoney);
    if (isMoney) buyCashPrice->SetText(StorePriceText(*mallData));
    buyPrice->SetText(GeneralUtilities::ToBigNumberString(mallData->priceAmount));
    ShowCurrencyIcon(buyIcon, *mallData);
    OnCheckCurrencyPrice();
    ListRewards(*allRewardScroll, rewardRef, allRewardDic);
    ListRewards(*currentRewardScroll, rewardRef, currentRewardDic);
    SetClickHandler(closeBtn, {this, [this] { GetObject().SetActive(false); }});
}

void UIPassTip::OnCheckCurrencyPrice() {
    if (mallData->priceType == moneyPriceType) return;
    ColorPrice(*buyPrice, mallData->priceType, mallData->priceAmount);
    buyBtn->SetInteractable(HeldAmount(mallData->priceType) >= mallData->priceAmount);
}

void SubsPassProduct::Set(MallProductPtr data) {
    mallData = std::move(data);
    if (!FindPass()) {
        GetObject().SetActive(false);
        return;
    }
    Fill("");
    SetClickHandler(tipBtn, {this, passType == ECareerQuestType::EventPass ? &SubsPassProduct::OnClickEventPassTipBtn
                                                                           : &SubsPassProduct::OnClickLevelPassTipBtn});
}

bool SubsPassProduct::FindPass() {
    if (mallData->id == ToInt(Game::GetParameterTableValue("LEVEL_QUEST_MALL"))) {
        passType = ECareerQuestType::LevelPass;
        return !OwnsProduct(mallData->id);
    }
    passType = ECareerQuestType::EventPass;
    auto& passes = Game::ServerGeneralData()->eventPassInfoData;
    auto info = std::ranges::find_if(passes, [this](auto& pass) { return pass->mallId == mallData->id; });
    if (info == passes.end()) return false;
    groupId = (*info)->groupId;
    auto* record = EventPassRecord(groupId);
    return record && !record->buyPass;
}

void SubsPassProduct::OpenTip(const PassRewards& rewards) {
    uiPassTip->Set(mallData, rewards.all, rewards.current);
    uiPassTip->SetBuyBtn({this, &SubsCard::OnClickBuyButton});
    uiPassTip->SetBuyCashBtn({this, &SubsCard::OnBuyIAP});
    SetShown(uiPassTip, true);
}

void SubsPassProduct::OnBought() {
    SubsCard::OnBought();
    UpdateNoviceQuestPrompt();
    SetShown(uiPassTip, false);
}

}  // namespace game
