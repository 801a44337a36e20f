#include "game/ui/shop/gacha/ui_gacha.h"

#include "game/ui/common/news_box.h"
#include "game/ui/common/popups/ui_material_list.h"
#include "game/ui/common/subscriptions.h"

namespace game {

REGISTER_SCREEN(UIGacha, UIGacha::AssetName)
PROMPT_CHECKS(UIGacha, CheckGachaPrompt, CheckExchangePrompt)

namespace {

constexpr int guideDialogue = 4;

void ShowSummonPrice(ItemIcon& icon, NorvaneText& price, int itemId, int amount) {
    icon.Set(itemId);
    price.GetObject().SetActive(true);
    price.SetText(GeneralUtilities::ToAmountString(amount));
}

void Sway(const Ref<RectTransform>& arrow, float distance) {
    MoveAnchoredX(arrow, arrow->AnchoredPosition().x + distance, 0.3).SetEase(Ease::OutSine).SetLoops(-1, Loops::PingPong);
}

// Null if the screen doesn't show the pool, because a red dot must lead to something.
GachaPool ShownPoolOf(PromptNode& node) {
    auto pools = ShownGachaPools();
    auto shown = std::ranges::find_if(pools, [id = PromptSubId(node)](auto& pool) { return pool->id == id; });
    return shown == pools.end() ? nullptr : *shown;
}

}  // namespace

bool UIGacha::CheckGachaPrompt(PromptNode& node) {
    auto pool = ShownPoolOf(node);
    if (!pool) return false;
    return (FreeSummonsLeft(*pool) > 0 && pool->IsQuestUnlock()) || (HasDiscountSummon(*pool) && !WasPoolViewedToday(pool->id));
}

bool UIGacha::CheckExchangePrompt(PromptNode& node) {
    auto pool = ShownPoolOf(node);
    int cost = pool ? ExchangeCost(*pool) : 0;
    return cost >= 1 && HeldAmount(pool->chooseItemId) >= cost;
}

void UIGacha::SaveGachaViewedHint(int id) {
    MarkPoolViewed(id);
    Game::CheckFreeGachaNode(id);
}

void UIGacha::Awake() {
    UICanvasBase::Awake();
    auto showNewDay = [this] { StartRoutine(this, "new day", IfRunning::Replace, StopWhen::Inactive, ShowNewDay()); };
    FollowPlayerData(*this, {this, showNewDay});
    bgmId = GACHA_BGM;
    auto& scene = Instantiate(*gachaSceneRef->object);
    scene.SetActive(false);
    scene.GetTransform().SetPosition({200, 0, 0});
    goGachaScene = scene.Get<GachaScene>();
    performView->camera = scene.GetInChildren<Camera>();

    Sway(btnBannerLeft, -10);
    Sway(btnBannerRight, 10);
    scrollRectBanner->onDragEnded += {this, &UIGacha::OnScrollrectBannerEndDrag};

    videoBg = videoShowCharater->Get<RawImage>();
    videoShowCharater->volume = Game::Settings().VoiceVolume();
    videoShowCharater->onPrepared += {this, &UIGacha::PlayVideo};
    videoShowCharater->onEnd += {this, &UIGacha::PlayNextVideo};
    videoShowCharater->onError += {this, &UIGacha::OnVideoError};
}

void UIGacha::OnDisable() {
    StopVideo();
    if (layoutBonusReward) layoutBonusReward->SetActive(false);
    if (layoutGahcaExchange) SetShown(layoutGahcaExchange, false);
}

void UIGacha::OnDestroy() {
    if (goGachaScene) goGachaScene->GetObject().Destroy();
    UICanvasBase::OnDestroy();
}

void UIGacha::Setup(Action<> closed, int initId) {
    Open(std::move(closed));
    SetupLayoutContentBanner(initId);
}

void UIGacha::Open(Action<> closed) {
    ResetBanners();
    if (Game::UIManager().GetLastUICanvas() != this) UICanvasBase::Open(std::move(closed));
}

void UIGacha::Close() {
    ReleasePreload();
    DropUnusedContent();
    UICanvasBase::Close();
}

void UIGacha::GetBackButtonClick() {
    if (!isPurchasePending && !isPerforming) UICanvasBase::GetBackButtonClick();
}

void UIGacha::ResetBanners() {
    for (auto& banner : std::exchange(listUIGachaBannerItem, {})) banner->GetObject().Destroy();
    currentListBannerIndex = 0;
    togglegroup->RemoveAllToggle();
}

void UIGacha::SetupLayoutContentBanner(int initId) {
    if (Game::ServerGeneralData()->gachaData.empty()) {
        LogError("沒有資料 Game.ServerGeneralData.gachaData");  // no summon data
        return;
    }
    auto pools = ShownGachaPools();
    bool canScroll = pools.size() > 1;
    scrollRectBanner->horizontal = canScroll;
    SetShown(btnBannerLeft, canScroll);
    SetShown(btnBannerRight, canScroll);
    for (auto& pool : pools)
        listUIGachaBannerItem.emplace_back(&AddEntry(uiGachaBannerItem, *scrollRectBanner->content))
            ->Setup(pool, togglegroup->Add());
    if (pools.empty()) return;

    auto named = std::ranges::find_if(pools, [=](auto& pool) { return pool->id == initId; });
    SetupContent(initId < std::ssize(pools) ? std::max(initId, 0) : named == pools.end() ? 0 : int(named - pools.begin()));
}

// Pools begin and end with a day. The pool that the player looks at stays, unless it has ended. A summon needs its pool until
// the end, from the box that asks for confirmation.
Routine UIGacha::ShowNewDay() {
    co_await Until([this] { return Game::UIManager().GetLastUICanvas() == this && !isPurchasePending && !isPerforming; });
    if (!currentGachaData) {  // there was no pool when the screen opened
        SetupLayoutContentBanner(0);
        co_return;
    }
    auto pools = ShownGachaPools();
    auto poolOf = [](auto& banner) { return banner->gachaData; };
    if (std::ranges::equal(pools, listUIGachaBannerItem, {}, {}, poolOf)) {
        SetupPrices();
        co_return;
    }
    auto shown = std::ranges::find(pools, currentGachaData->id, [](auto& pool) { return pool->id; });
    ResetBanners();
    SetShown(layoutGahcaExchange, false);
    SetupLayoutContentBanner(shown == pools.end() ? 0 : int(shown - pools.begin()));
}

void UIGacha::SetGuide() {
    auto& line = *GameTable::DialogData(guideDialogue);
    dialogueGacha->Set(line);
    SetShown(dialogueGacha, false);
    gachaVoice = line.DubId;
}

void UIGacha::SetupContent(int bannerIndex) {
    auto& banner = *listUIGachaBannerItem.at(std::size_t(bannerIndex));
    currentListBannerIndex = bannerIndex;
    currentGachaData = banner.gachaData;
    auto& pool = *currentGachaData;
    SetGuide();
    SaveGachaViewedHint(pool.id);

    for (auto& [counter, itemId] : {std::pair(itemLayout_item_0, pool.itemId), std::pair(itemLayout_item_1, pool.itemIdSec)}) {
        if (itemId >= 1) counter->Set(itemId);
        SetShown(counter, itemId >= 1);
    }
    SetupGachaBonusCount();
    imageGuarantee->SetActive(pool.guarCount != 0);
    // "Summons to a guaranteed hero: {0}"
    if (pool.guarCount != 0) textGuarantee->SetText(Game::GetMessage("1510", SummonsToGuarantee()));
    SetupExchange();
    togglegroup->NotifyToggles(*banner.toggle);
    ShowBadge(*layoutEventBanner, *eventSloganText, pool.tip2);
    textContentName->SetText(pool.name);
    textContentDes->SetText(pool.tip);
    SetupSalePeriod();
    SetupPrices();

    auto lastIndex = std::max<std::size_t>(listUIGachaBannerItem.size() - 1, 1);
    KillTweens(scrollRectBanner);
    TweenTo(
        scrollRectBanner.get(), [](GachaBannerScroll& view) { return view.NormalizedPosition(Axis::Horizontal); },
        [](GachaBannerScroll& view, float to) { view.SetNormalizedPosition(Axis::Horizontal, to); },
        double(bannerIndex) / double(lastIndex), 0.2);

    SetShowcase(pool.showReward);
    if (listShowRewardData.empty()) LogError("沒有英雄機率資訊");  // no odds
}

int UIGacha::SummonsToGuarantee() const {
    return currentGachaData->guarCount - Game::PlayerData()->purchase->GetGachaGuarCount(*currentGachaData);
}

void UIGacha::SetupGachaBonusCount() {
    auto& pool = *currentGachaData;
    int total = GachaBonusTotal(pool);
    bool isCounting = pool.endTime == 0 || DateTimeUtils::UtcNowTimestampSync() <= pool.endTime;
    auto progress = isCounting ? BonusProgressOf(pool.extraReward, total) : std::nullopt;
    itemIconSummonCount->SetActive(progress.has_value());
    if (!progress) return;

    textSummonCount->SetText(Format("{0}/{1}", progress->current, progress->next));
    sliderSummonCount->PlayBar(progress->fill, 0.2f);
    bonusTimesCountText->SetText(Game::GetMessage("327", progress->current, total));  // "This round: {0}   Total: {1}"
    // "Counts until {0}"
    bonusOfftimeText->SetText(pool.endTime < 1 ? "" : Game::GetMessage("290", DateTimeUtils::ToLocalTimeString(pool.endTime)));
    ClearEntries(*bonusRewardContent);
    for (std::size_t i = 0; i < pool.extraReward.size(); ++i) {
        auto& bonus = pool.extraReward[i];
        if (!ItemReward::IsKnown(bonus.rewardId)) continue;
        auto& item = AddEntry(bonusItem, *bonusRewardContent);
        item.Set(bonus, i == progress->nextTier);
        if (bonus.count <= progress->current) item.MarkReached();
    }
}

void UIGacha::SetupExchange() {
    auto& pool = *currentGachaData;
    bool hasExchange = ExchangeCost(pool) >= 1;
    btnExchange->SetActive(hasExchange);
    // The panel also gets a pool whose exchange item has no valid cost, and logs the error.
    if (!pool.chooseReward.empty() && GameTable::Item->Find(pool.chooseItemId)) layoutGahcaExchange->Set(currentGachaData);
    if (!hasExchange) return;
    exchangeItem->Set(pool.chooseItemId);
    exchangeItemAmount->SetText(std::to_string(HeldAmount(pool.chooseItemId)));
    exchangePrompt->Set(Game::PromptGachaExchange.GetNode(pool.id));
    Game::PromptGachaExchange.AddOrUpdateNode(pool.id);
}

void UIGacha::SetupSalePeriod() {
    auto& pool = *currentGachaData;
    imageContentTime->SetActive(pool.saleByDate != -1 || pool.offTime != 0);
    auto end = DateTimeUtils::UnixToDataTimeLocal(pool.offTime);
    textContentTime->SetText(pool.saleByDate != -1 ? TableUtils::GetWeekSaleMessage(pool.saleByDate)
                                                   : Format("{0}/{1:00}/{2:00} {3:00}:{4:00}(UTC+{5})", end.Year(), end.Month(),
                                                            end.Day(), end.Hour(), end.Minute(), DateTimeUtils::TimeZone()));
}

void UIGacha::SetupPrices() {
    auto& pool = *currentGachaData;
    btnSummonDiscount->SetActive(HasDiscountSummon(pool));
    if (HasDiscountSummon(pool)) {
        itemIconDiscount->Set(pool.discountItemId);
        textSummonPriceDiscount->SetText(std::to_string(pool.discountAmount));
    }

    auto secondary = pool.itemIdSec == 0 ? 0 : HeldAmount(pool.itemIdSec);
    bool oneIsPrimary = pool.amountSec < 1 || secondary < pool.amountSec,
         tenIsPrimary = secondary < 1 || secondary < pool.tenAmountSec;
    ItemCount one = oneIsPrimary ? ItemCount{pool.itemId, pool.amount} : ItemCount{pool.itemIdSec, pool.amountSec};
    ItemCount ten = tenIsPrimary ? ItemCount{pool.itemId, pool.tenAmount} : ItemCount{pool.itemIdSec, pool.tenAmountSec};
    ShowSummonPrice(*itemIconOne, *textSummonPriceOne, one.id, one.count);
    ShowSummonPrice(*itemIconOneAgain, *textSummonPriceOneAgain, one.id, one.count);
    ShowSummonPrice(*itemIconTen, *textSummonPriceTen, ten.id, ten.count);
    ShowSummonPrice(*itemIconTenAgain, *textSummonPriceTenAgain, ten.id, ten.count);

    int free = FreeSummonsLeft(pool);
    SetShown(itemIconOne, free == 0);
    SetShown(textSummonPriceOne, free == 0);
    textSummonFreeOne->SetActive(free > 0);
    freeGachaEffect->SetActive(free > 0);
    textSummonNameOne->SetText(Game::GetMessage("1535", std::max(free, 1)));
    textSummonNameTen->SetText(Game::GetMessage("1535", 10));
}

void UIGacha::OnClickBtnBannerLeftRight(int addIndex) {
    if (listUIGachaBannerItem.empty()) LogError("要有banner才能按");  // there is no banner
    else SetupContent(WrapIndex(currentListBannerIndex + addIndex, listUIGachaBannerItem.size()));
}

void UIGacha::OnScrollrectBannerEndDrag() {
    if (listUIGachaBannerItem.empty()) return;
    float pages = -scrollRectBanner->content->AnchoredPosition().x / RectTransform::Of(*scrollRectBanner).Size().x;
    SetupContent(std::clamp(ToInt(RoundHalfEven(pages)), 0, int(listUIGachaBannerItem.size()) - 1));
}

bool UIGacha::CheckPoolSelected() const {
    if (!currentGachaData) LogError("沒有選到要抽的包");  // no pool is selected
    return currentGachaData != nullptr;
}

void UIGacha::OnClickBtnProbility() {
    if (!CheckPoolSelected()) return;
    WithScreen<UIMaterialList>([pool = currentGachaData](UIMaterialList& list) {
        list.Set("1502", "1515", pool->probTip);  // "Summon odds"
        list.Open();
    });
}

void UIGacha::OnClickItemlayoutSummonCount() {
    if (CheckPoolSelected()) ShowNews("1510", {}, SummonsToGuarantee());  // "Summons to a guaranteed hero: {0}"
}

void UIGacha::OnClickBtnExchange() {
    layoutGahcaExchange->Show(
        {this, [this] { exchangeItemAmount->SetText(std::to_string(HeldAmount(currentGachaData->chooseItemId))); }});
}

}  // namespace game
