#include "game/ui/shop/gacha/ui_gacha.h"

#include "framework/net/web_request_utils.h"
#include "game/ui/common/popups/ui_material_list.h"
#include "runtime/frame/later.h"

namespace game {

REGISTER_SCREEN(UIGacha, UIGacha::AssetName)
PROMPT_CHECKS(UIGacha, CheckGachaPrompt, CheckExchangePrompt)

namespace {

constexpr int guideDialogue = 4;
constexpr double stillSeconds = 7;  // how long an entry without a video is shown

int WrapIndex(int index, std::size_t count) { return index < 0 ? int(count) - 1 : index >= int(count) ? 0 : index; }

bool IsKnownShowcase(const ShowData& entry) {
    if (entry.rewardType == unitRewardType) return GameTable::BattleUnit->Find(entry.rewardId) != nullptr;
    return entry.rewardType == itemRewardType && GameTable::Item->Find(entry.rewardId);
}

// A video's path must stay below the bundle server.
bool IsRelativePath(std::string_view path) {
    return !path.empty() && path.find("..") == path.npos && path.find(':') == path.npos;
}

void ShowSummonPrice(ItemIcon& icon, NorvaneText& price, int itemId, int amount) {
    icon.Set(itemId);
    price.GetObject().SetActive(true);
    price.SetText(GeneralUtilities::ToAmountString(amount));
}

void Sway(const Ref<RectTransform>& arrow, float distance) {
    MoveAnchoredX(arrow, arrow->AnchoredPosition().x + distance, 0.3).SetEase(Ease::OutSine).SetLoops(-1, Loops::BackAndForth);
}

}  // namespace

bool UIGacha::CheckGachaPrompt(PromptNode& node) {
    auto id = PromptSubId(node);
    auto pool = id ? FindGachaPool(*id) : nullptr;
    if (!pool || !IsCurrentPoolOfGroup(*pool)) return false;
    return (FreeSummonsLeft(*pool) > 0 && pool->IsQuestUnlock()) || (HasDiscountSummon(*pool) && !WasPoolViewedToday(pool->id));
}

bool UIGacha::CheckExchangePrompt(PromptNode& node) {
    auto id = PromptSubId(node);
    auto pool = id ? FindGachaPool(*id) : nullptr;
    int cost = pool ? ExchangeCost(*pool) : 0;
    return cost >= 1 && HeldAmount(pool->chooseItemId) >= cost;
}

void UIGacha::SaveGachaViewedHint(int id) {
    MarkPoolViewed(id);
    Game::CheckFreeGachaNode(id);
}

void UIGacha::Awake() {
    UICanvasBase::Awake();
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
    if (!GetObject().ActiveSelf()) UICanvasBase::Open(std::move(closed));
}

void UIGacha::Close() {
    ReleasePreload();
    UICanvasBase::Close();
}

void UIGacha::GetBackButtonClick() {
    if (isPurchasePending) return;
    if (isResultShown) OnClickBtnResultOk();
    else if (!isPerforming) UICanvasBase::GetBackButtonClick();
}

void UIGacha::ResetBanners() {
    for (auto& banner : std::exchange(listUIGachaBannerItem, {})) banner->GetObject().Destroy();
    currentListBannerIndex = 0;
    togglegroup->RemoveAllToggle();
}

void UIGacha::SetupLayoutContentBanner(int initId) {
    if (Game::ServerGeneralData()->gachaData.empty()) {
        LogError("沒有資料 Game.ServerGeneralData.gachaData");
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
    if (listShowRewardData.empty()) LogError("沒有英雄機率資訊");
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
    bonusTimesCountText->SetText(Game::GetMessage("327", progress->current, total));
    bonusOfftimeText->SetText(pool.endTime < 1 ? "" : Game::GetMessage("290", DateTimeUtils::ToLocalTimeString(pool.endTime)));
    ClearEntries(*bonusRewardContent);
    for (std::size_t i = 0; i < pool.extraReward.size(); ++i)
        if (ItemReward::IsKnown(pool.extraReward[i].rewardId))
            AddEntry(bonusItem, *bonusRewardContent).Set(pool.extraReward[i], i == progress->nextTier);
}

void UIGacha::SetupExchange() {
    auto& pool = *currentGachaData;
    bool hasExchange = ExchangeCost(pool) >= 1;
    btnExchange->SetActive(hasExchange);
    if (!hasExchange) return;
    exchangeItem->Set(pool.chooseItemId);
    exchangeItemAmount->SetText(std::to_string(HeldAmount(pool.chooseItemId)));
    layoutGahcaExchange->Set(currentGachaData);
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
    if (listUIGachaBannerItem.empty()) LogError("要有banner才能按");
    else SetupContent(WrapIndex(currentListBannerIndex + addIndex, listUIGachaBannerItem.size()));
}

void UIGacha::OnScrollrectBannerEndDrag() {
    if (listUIGachaBannerItem.empty()) return;
    float pages = -scrollRectBanner->content->AnchoredPosition().x / RectTransform::Of(*scrollRectBanner).Size().x;
    SetupContent(std::clamp(ToInt(RoundHalfEven(pages)), 0, int(listUIGachaBannerItem.size()) - 1));
}

bool UIGacha::CheckPoolSelected() const {
    if (!currentGachaData) LogError("沒有選到要抽的包");
    return currentGachaData != nullptr;
}

void UIGacha::OnClickBtnProbility() {
    if (!CheckPoolSelected()) return;
    WithScreen<UIMaterialList>([pool = currentGachaData](UIMaterialList& list) {
        list.Set("1502", "1515", pool->probTip);
        list.Open();
    });
}

void UIGacha::OnClickItemlayoutSummonCount() {
    if (CheckPoolSelected()) Game::ShowMessageBox("1510", {}, SummonsToGuarantee());
}

void UIGacha::OnClickBtnExchange() {
    layoutGahcaExchange->Show(
        {this, [this] { exchangeItemAmount->SetText(std::to_string(HeldAmount(currentGachaData->chooseItemId))); }});
}

void UIGacha::SetShowcase(std::vector<ShowData> entries) {
    listShowRewardData = std::move(entries);
    std::erase_if(listShowRewardData, std::not_fn(IsKnownShowcase));
    togglegroupProb->RemoveAllToggle();
    for (std::size_t i = 0; i < listShowRewardData.size(); ++i) togglegroupProb->Add();
    currentListProbDataIndex = Random::visuals.Range(0, int(listShowRewardData.size()));
    SetupLayoutProb();
    StartPlayVideo();
}

const ShowData* UIGacha::CurrentShowcase() const {
    return listShowRewardData.empty() ? nullptr : &listShowRewardData.at(std::size_t(currentListProbDataIndex));
}

void UIGacha::SetupLayoutProb() {
    auto* entry = CurrentShowcase();
    layoutProb->SetActive(entry && !isPerforming);
    SetShown(showcaseCg, entry && entry->rewardType == unitRewardType);
    SetShown(showcaseIcon, entry && entry->rewardType == itemRewardType);
    if (!entry) return;
    togglegroupProb->NotifyToggles(currentListProbDataIndex);
    btnProbLeft->SetActive(listShowRewardData.size() > 1);
    btnProbRight->SetActive(listShowRewardData.size() > 1);
    if (entry->rewardType == itemRewardType) {
        auto& item = *GameTable::ItemData(entry->rewardId);
        textProbName->SetText(item.NameMsg());
        btnInfoText->SetText(Game::GetMessage("278"));
        starLayoutProb->Set(item);
        showcaseIcon->SetSprite(Game::GetWeaponIcon(item.Icon));
    } else {
        auto& unit = *GameTable::BattleUnitData(entry->rewardId);
        textProbName->SetText(unit.NameMsg());
        btnInfoText->SetText(Game::GetMessage("1501"));
        starLayoutProb->Set(unit);
        showcaseCg->Set(unit, true);
    }
}

void UIGacha::MoveShowcase(int steps) {
    currentListProbDataIndex = WrapIndex(currentListProbDataIndex + steps, listShowRewardData.size());
    SetupLayoutProb();
}

void UIGacha::OnClickBtnProbLeftRight(int addIndex) {
    if (listShowRewardData.empty()) {
        LogError("要有首抽資料才能按");
        return;
    }
    MoveShowcase(addIndex);
    StartPlayVideoLoop();
}

void UIGacha::OnClickBtnInfo() {
    auto* entry = CurrentShowcase();
    if (!entry) return;
    if (entry->rewardType == itemRewardType) UITip::OpenEquipment(GameTable::ItemData(entry->rewardId), true);
    else UITip::OpenCard(GameTable::BattleUnitData(entry->rewardId), Game::PlayerData()->stats->level, nullptr, 0, true);
}

// A stopped player stays prepared, so its source is cleared to keep PlayVideo from resuming it.
void UIGacha::StopVideo() {
    StopRoutines(this, "video");
    if (!videoShowCharater) return;  // null while the screen is being destroyed
    videoShowCharater->Stop();
    videoShowCharater->source.clear();
}

void UIGacha::LoadShowcaseVideo(bool loops) {
    StopVideo();
    videoShowCharater->loop = loops;
    videoBg->SetColor({0, 0, 0, 1});
    showcaseStill->SetActive(!isPerforming);
    auto* entry = CurrentShowcase();
    if (entry) StartRoutine(this, "video", Again::Replace, Tie::Life, StartLoadVideoBg(entry->video));
}

void UIGacha::PlayNextVideo() {
    if (videoShowCharater->loop || listShowRewardData.empty()) return;
    MoveShowcase(1);
    StartPlayVideo();
}

Routine UIGacha::StartLoadVideoBg(std::string pathName) {
    if (pathName.empty() && currentGachaData) pathName = currentGachaData->video;
    if (!pathName.empty()) {
        auto file = MakeShared<std::string>();
        if (IsRelativePath(pathName)) {
            vedioUrl = NetworkConnectSettings::AssetBundleServer();
            if (!vedioUrl.ends_with('/') && !pathName.starts_with('/')) vedioUrl += '/';
            vedioUrl += pathName;
            // The indicator of a pending purchase blocks a second press, so it must not be hidden here.
            ScopedSwitch indicator;
            if (!isPurchasePending && !isPerforming) indicator = ScopedConnecting();
            co_await WebRequestUtils::GetFile(vedioUrl, {}, {this, [file](bool, const std::string& path) { *file = path; }});
            if (isPurchasePending) indicator.Keep();
        }
        if (!file->empty()) {
            videoShowCharater->source = *file;
            videoShowCharater->Prepare();
            co_return;
        }
        LogWarning("Download video is not success");
    }
    co_await ShowStill();
}

void UIGacha::OnVideoError(const std::string& message) {
    LogError(Format("videoBg.errorReceived: source={0}\nmessage={1}", vedioUrl, message));
    StopVideo();
    StartRoutine(this, "video", Again::Replace, Tie::Life, ShowStill());
}

// Takes the place of a video that is absent or cannot be played.
Routine UIGacha::ShowStill() {
    co_await Seconds(stillSeconds);
    co_await Until([this] { return !isPerforming && Closeable(); });
    Later({this, &UIGacha::PlayNextVideo});
}

void UIGacha::PlayVideo() {
    if (summonCount != 0 || isPerforming || videoShowCharater->source.empty() || !videoShowCharater->IsPrepared()) return;
    videoBg->SetColor({1, 1, 1, 1});
    showcaseStill->SetActive(false);
    videoShowCharater->Play();
}

}  // namespace game
