// The summon screen's payment choice, purchase and performance.
#include "game/ui/shop/gacha/ui_gacha.h"

#include "game/ui/common/news_box.h"
#include "game/ui/common/popups/ui_combat_power_up.h"
#include "game/ui/common/waits.h"
#include "game/ui/shop/offers/mall_pop_up_manager.h"
#include "game/ui/shop/offers/ui_feedback.h"

namespace game {

namespace {

constexpr int discountFlag = 1;
constexpr int guideEffectLevel = 2;
constexpr int resultSortingOffset = 4;

Action<> DoNothing() {
    return [] {};
}

bool IsUnitResult(const GachaRewardUIData& result) { return result.type == RewardType::Hero || result.type == RewardType::Plus; }
int PlusOf(const GachaRewardUIData& result) { return result.type == RewardType::Plus ? result.quantity : 0; }

bool IsKnownResult(const GachaRewardUIData& result) {
    bool hasUnit = GameTable::BattleUnit->Find(result.card_id) != nullptr;
    bool isKnown = IsUnitResult(result) ? hasUnit : GameTable::Item->Find(result.item_id) && (hasUnit || result.card_id < 1);
    if (!isKnown) LogError(Format("unknown summon result: item {0}, unit {1}", result.item_id, result.card_id));
    return isKnown;
}

// A box with a check box that waives it for the rest of the day.
void ShowWaivableHint(MessageBoxArguments box, const char* preferenceKey) {
    auto* owner = Game::UIManager().AsEntity();
    auto hintChecked = MakeShared<bool>();
    box.OnCheckBoxValueChanged = {owner, [hintChecked](bool on) { *hintChecked = on; }};
    auto onConfirmed = [=, confirm = box.OnConfirmButtonClicked] {
        if (*hintChecked) WaiveForToday(preferenceKey);
        confirm();
    };
    box.OnConfirmButtonClicked = {owner, onConfirmed};
    ShowNews(box);
}

}  // namespace

void UIGacha::OnClickBtnSummon(int count) {
    if (!CheckPoolSelected()) return;
    // "A summon must cost an item"
    if (currentGachaData->amount == 0 && currentGachaData->tenAmount == 0) LogError("轉蛋資料錯誤, 至少要消耗一種道具");
    else if (PrepareSummon(count, true)) Pay(ChooseSummonPayment(*currentGachaData, count), 0);
}

void UIGacha::OnClickBuyGachaDiscount() {
    if (!CheckPoolSelected()) return;
    auto& pool = *currentGachaData;
    // "A summon must cost an item"
    if (pool.discountItemId == 0 || pool.discountAmount == 0) LogError("轉蛋資料錯誤, 至少要消耗一種道具");
    // "No discounts left: the button should be hidden"
    else if (!HasDiscountSummon(pool)) LogError("優惠抽數不足, 按鈕未關閉錯誤流程");
    else if (PrepareSummon(1, false)) Pay(PaymentWithItem(pool.discountItemId, pool.discountAmount, 1), discountFlag);
}

bool UIGacha::PrepareSummon(int count, bool offersAgain) {
    if (isPurchasePending || (isPerforming && !IsResultShown())) return false;
    gachaCount = count;
    btnSummonTenAgain->SetActive(offersAgain && count == 10);
    btnSummonOneAgain->SetActive(offersAgain && count == 1);
    bool isFull = currentGachaData->checkSpace && Game::PlayerData()->items->IsWeaponInventoryFull();
    if (isFull) Game::ShowMessageBox("1512", {});  // "There is no room left in your bag"
    return !isFull;
}

void UIGacha::Pay(SummonPayment payment, int flag) {
    switch (payment.kind) {
        case SummonPayment::Send: RequestBuyGacha(payment.count, flag); break;
        case SummonPayment::ConfirmPaidDiamonds: BuyGachaWithDiamondPaid(payment.count, flag); break;
        case SummonPayment::MakeUpWithFreeDiamonds:
        case SummonPayment::MakeUpWithPaidDiamonds: OfferMakeUp(payment); break;
        case SummonPayment::LacksFreeDiamonds: Game::ShowMessageBoxDiamond(DoNothing(), DoNothing()); break;
        case SummonPayment::LacksPaidDiamonds: Game::ShowMessageBoxMart(DoNothing(), DoNothing()); break;
        case SummonPayment::LacksItems: Game::ShowMessageBox("1517", {}); break;  // "You cannot afford this"
    }
}

void UIGacha::OfferMakeUp(SummonPayment payment) {
    auto& pool = *currentGachaData;
    auto secondary = HeldAmount(pool.itemIdSec), free = HeldAmount(Currency::FreeDiamond), paid = HeldAmount(Currency::Diamond);
    bool usesFree = payment.kind == SummonPayment::MakeUpWithFreeDiamonds;
    auto lacks = usesFree ? SummonPayment::LacksFreeDiamonds : SummonPayment::LacksPaidDiamonds;
    bool isEnough = (usesFree ? free : paid) >= payment.makeUp;
    Action<> confirm(this, [=, this] { Pay({isEnough ? SummonPayment::Send : lacks, 10}, 0); });
    // "Letters needed: {0}. You have {1}"
    if (usesFree) Game::ShowMessageBox("291", confirm, DoNothing(), pool.tenAmountSec, secondary, payment.makeUp, free, paid);
    // "Letters needed: {0}. You have {1}"
    else Game::ShowMessageBox("384", confirm, DoNothing(), pool.tenAmountSec, secondary, payment.makeUp, paid);
}

void UIGacha::BuyGachaWithDiamondPaid(int count, int flag) {
    Action<> buy(this, [=, this] { RequestBuyGacha(count, flag); });
    if (IsWaivedToday(PlayerPrefsKey::PAID_DIAMOND_HINT)) buy();
    else
        // "This summon uses paid diamonds. Continue?"
        ShowWaivableHint(MessageBoxDirectly(Game::GetMessage("385", HeldAmount(Currency::Diamond)), buy, DoNothing()),
                         PlayerPrefsKey::PAID_DIAMOND_HINT);
}

void UIGacha::RequestBuyGacha(int count, int flag) {
    if (std::exchange(isPurchasePending, true)) return;
    ++summonCount;
    // The response is merged before its callback runs, and every result would look old.
    oldAddCardMap = Game::PlayerData()->records->addCardMap;
    oldAddItemMap = Game::PlayerData()->records->addItemMap;
    UBuyGacha request;
    request.GachaId(currentGachaData->id);
    request.BuyCount(count);
    request.Flag(flag);
    ServerAPI::RequestBuyGacha(request, {this, [this, count](DBuyGacha& response) { OnBuyGacha(count, response); }});
}

void UIGacha::OnBuyGacha(int count, DBuyGacha& response) {
    isPurchasePending = false;
    if (!response.Succeeded()) {
        summonCount = 0;
        if (!videoShowCharater->IsPlaying()) PlayVideo();
        return;
    }
    BeginSummon(MakeShared<DBuyGacha>(response), currentGachaData->partical);
    SetupContent(currentListBannerIndex);
    Game::EventLogProcessor().SendEvent(EventLogPoint::Gacha, count);
}

void UIGacha::BeginSummon(Summon summon, EPartical color) {
    std::erase_if(summon->RewardUi, std::not_fn(IsKnownResult));
    StartRoutine(this, "summon", IfRunning::Parallel, StopWhen::Destroyed, StartSummon(std::move(summon), color));
}

// An error ends only its own step, so the sequence always reaches its end.
Ended UIGacha::Step(Routine step) {
    return Ended(StartRoutine(this, "summon", IfRunning::Parallel, StopWhen::Destroyed, std::move(step)));
}

// After "again" two sequences run side by side: the new one ends the old one's result view.
Routine UIGacha::StartSummon(Summon summon, EPartical color) {
    int serial = ++lastSummon;
    StartRoutine(this, "preload", IfRunning::Replace, StopWhen::Destroyed, StartPreloadAsset(summon));
    if (IsResultShown()) CloseSubUI();
    isPerforming = true;
    videoShowCharater->Pause();
    SetAllLayout(false);
    co_await Step(StartGachaScenePerform(summon, color));
    isSkipPerformAll = false;
    co_await Step(StartGetHeroPerform());
    co_await Step(StartGachaResultUI(summon));
    if (serial != lastSummon) co_return;

    Game::StopSFX(0);
    Game::StopVoice(0);
    Game::StopExtra(0);
    Game::ResumeAudio(EAudioTrack::BGM);
    summonCount = 0;
    isPerforming = false;
    for (auto& cover : {imageBlur, bgGachaPerform, layoutSkipBtn}) cover->SetActive(false);
    SetAllLayout(true);
    PlayVideo();
    AfterSummon();
}

void UIGacha::AfterSummon() {
    for (int itemId : {currentGachaData->itemIdSec, currentGachaData->itemId}) {
        if (itemId < 1 || TableUtils::IsDiamondAll(itemId)) continue;
        MallPopUpManager::instance().SendEvent(EmallEventType::Gacha, {itemId});
        return;
    }
}

void UIGacha::SetAllLayout(bool enable) {
    for (auto& group : {btnBack, layoutContent, layoutPlayerdata, showcaseStill}) group->SetActive(enable);
    layoutProb->SetActive(enable && CurrentShowcase());
}

Routine UIGacha::StartPreloadAsset(Summon summon) {
    listHeroRewardData.clear();
    std::vector<std::string> addresses;
    for (auto& result : summon->RewardUi) {
        auto unit = IsUnitResult(result) || result.type == RewardType::HeroFragment ? GameTable::BattleUnit->Find(result.card_id)
                                                                                    : nullptr;
        if (!unit || !unit->IsHero()) continue;
        listHeroRewardData.push_back(result);
        addresses.push_back(unit->ModelIndex);
    }
    ReleasePreload();
    if (addresses.empty()) co_return;
    auto request = AssetLoader::AssetListRequest<Template>(addresses, EMergeMode::Union, CacheMethod::CacheUntilSceneExit);
    co_await request->LoadUntilDone();
    preloadAssetResult = request;
}

void UIGacha::ReleasePreload() {
    if (auto request = std::exchange(preloadAssetResult, nullptr); request && request->IsValid()) request->Release();
}

EGachaItemQuality UIGacha::QualityOf(const GachaRewardUIData& result) const {
    auto unit = result.type == RewardType::Item ? nullptr : GameTable::BattleUnit->Find(result.card_id);
    if (!unit) return EnumConvert::ToGachaItemQuality(GameTable::ItemData(result.item_id)->Color);
    return unit->IsSoldier() ? EGachaItemQuality::Green : EnumConvert::ToGachaItemQuality(unit->Quality);
}

Routine UIGacha::StartGachaScenePerform(Summon summon, EPartical color) {
    constexpr float skipSpeed = 10;
    Game::PauseAudio(EAudioTrack::BGM);
    Game::PlayExtra("bgm_028_gacha_show", 0);
    goGachaScene->Setup(gachaCount, summon->effect, color);
    for (auto& part : {bgGachaPerform, layoutSkipBtn, btnSkipPerform}) part->SetActive(true);
    isSkipPerform = false;

    float remaining = MaxPerformTime;
    while (!isSkipPerform && remaining > 0) {
        remaining -= float(Clock::Delta());
        if (summon->effect == guideEffectLevel && remaining <= showDialoguaTime && !dialogueGacha->GetObject().ActiveSelf()) {
            SetShown(dialogueGacha, true);
            Game::PlayVoice(gachaVoice);
        }
        co_await NextFrame();
    }
    if (isSkipPerform) {
        goGachaScene->SetSpeed(skipSpeed);
        co_await Seconds((remaining - remainPerformTime) / skipSpeed);
        goGachaScene->SetSpeed(1);
    }
    Game::StopSFX(0);
    Game::StopVoice(0);
    SetShown(dialogueGacha, false);
    isSkipPerform = false;

    std::vector<EGachaItemQuality> qualities;
    for (auto& result : summon->RewardUi) qualities.push_back(QualityOf(result));
    co_await Step(PlayItemEffect(std::move(qualities)));
    co_await Until([this] { return isSkipPerform; });
    qualityOneAnchor->SetActive(false);
    qualityTenEffect->SetActive(false);
    for (auto& anchor : qualityTenAnchor) anchor->SetActive(false);
}

Routine UIGacha::PlayItemEffect(std::vector<EGachaItemQuality> qualities) {
    Game::PlayOneShotSFX(qualities.size() == 1 ? "sou_061" : "sou_060");
    qualityTenEffect->SetActive(true);
    if (qualities.size() == 1) {
        ShowQualityMarker(*qualityOneAnchor, qualities[0]);
    } else {
        if (qualities.size() > qualityTenAnchor.size()) LogError("qualityColors length over qualitySizeAnchor length");
        co_await Seconds(showCircleDelayTime);
        for (std::size_t i = 0; i < std::min(qualities.size(), qualityTenAnchor.size()); ++i) {
            if (auto* marker = ShowQualityMarker(*qualityTenAnchor[i], qualities[i])) {
                marker->GetTransform().SetLocalPosition({});
                MoveLocalY(&marker->GetTransform(), 310, 1).SetEase(Ease::OutCubic);
            }
            co_await Seconds(0.1);
        }
    }
    co_await Seconds(1);
}

Routine UIGacha::StartGetHeroPerform() {
    imageBlur->SetActive(true);
    co_await NextFrame();
    bgGachaPerform->SetActive(false);  // covered from here on, and costly to render
    btnSkipPerform->SetActive(false);
    btnSkipAllPerform->SetActive(true);
    auto heroes = listHeroRewardData;
    for (auto& hero : heroes) {
        if (isSkipPerformAll) break;
        auto unit = GameTable::BattleUnitData(hero.card_id);
        co_await Ended(layoutGetHero->Run(layoutGetHero->Prepare(hero.card_uid, unit, IsNewCard(unit->Index), PlusOf(hero), {})));
        if (!isSkipPerformAll) co_await Ended(layoutGetHero->Run(layoutGetHero->StartGetHeroPerform()));
    }
    layoutSkipBtn->SetActive(false);
    btnSkipAllPerform->SetActive(false);
}

void UIGacha::OnClickBtnSkipAllPerform() {
    layoutGetHero->EndPerform();
    isSkipPerformAll = true;
    layoutSkipBtn->SetActive(false);
    btnSkipAllPerform->SetActive(false);
}

Routine UIGacha::StartGachaResultUI(Summon summon) {
    imageBlur->SetActive(true);
    co_await NextFrame();
    SetShown(goGachaScene, false);
    for (auto& card : std::exchange(listUICard, {})) card->Destroy();
    for (auto& result : summon->RewardUi) AddResultCard(result);
    co_await Seconds(0.3);

    OpenSubUI(*uiGachaResult);
    uiGachaResult->UpdateOrderInLayer(InitialOrderInLayer() + resultSortingOffset);
    e80314->SetActive(true);
    for (int dealt = 0; auto& card : listUICard)
        ScaleTo(&card->GetTransform(), 1, 0.35).From(Vector3(0, 0.6f, 1)).SetEase(Ease::OutBack).SetDelay(0.07 * dealt++);
    co_await Step(ShowResultHints(summon));
    co_await Until([this] { return !IsResultShown(); });

    e80314->SetActive(false);
    if (auto popup = std::exchange(uiCombatPowerUp, nullptr)) popup->CloseImmediately();
    imageBlur->SetActive(false);
}

bool UIGacha::IsNewItem(int itemId) const {
    return !oldAddItemMap.Contains(itemId) && GameTable::ItemData(itemId)->Type != EItemType::Card_Resource;
}

void UIGacha::AddResultCard(const GachaRewardUIData& result) {
    auto& sample = IsUnitResult(result) ? card_gacha->GetObject() : card_item_gacha->GetObject();
    auto& holder = Instantiate(*sample.Parent(), &layoutResult->GetObject());
    listUICard.push_back(&holder);
    if (auto* card = holder.GetInChildren<UICardGacha>()) {
        auto unit = GameTable::BattleUnitData(result.card_id);
        card->Set(unit, PlusOf(result));
        card->SetNewText(IsNewCard(result.card_id));
        card->SetHeroBrushUp(unit->IsHero());
    } else if (auto* item = holder.GetInChildren<UICardItemGacha>()) {
        item->Set(result);
        item->SetNewText(IsNewItem(result.item_id));
    }
    holder.GetInChildren<GachaResultCard>()->SetParticleSortingOrder(InitialOrderInLayer() + resultSortingOffset);
    holder.SetActive(true);
}

Routine UIGacha::ShowResultHints(Summon summon) {
    if (summon->heroSwitch && !IsWaivedToday(PlayerPrefsKey::DUPLICATE_HERO_HINT)) {
        Completion confirmed;
        // "Heroes that you own became fragments"
        ShowWaivableHint(MessageBoxTable("284", confirmed.Callback()), PlayerPrefsKey::DUPLICATE_HERO_HINT);
        co_await confirmed.Wait();
    }
    // "{0} summons reached! Your bonus has been sent by mail"
    if (summon->bonus) ShowNews("279", {}, GachaBonusTotal(*currentGachaData));

    bool hasGetNewHero =
        std::ranges::any_of(summon->RewardUi, [this](auto& result) { return IsUnitResult(result) && IsNewCard(result.card_id); });
    bool hasHeroPlus = std::ranges::count(summon->RewardUi, RewardType::Plus, &GachaRewardUIData::type) > 0;
    if (hasGetNewHero || hasHeroPlus) {
        auto onLoaded = [this](UICombatPowerUp& popup) {
            if (!IsResultShown()) return;
            uiCombatPowerUp = &popup;
            popup.Open();
        };
        Game::UIManager().GetUICanvas<UICombatPowerUp>(UICombatPowerUp::AssetName, {this, onLoaded});
    }
    LogInfo(Format("dBuyGacha.CommentUi: {0}", summon->CommentUi));
    if (summon->CommentUi) WithScreen<UIFeedback>([](UIFeedback& prompt) { prompt.SetupUp(); });
}

}  // namespace game
