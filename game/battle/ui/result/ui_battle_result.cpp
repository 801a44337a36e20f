/*
 * Runs the screen that follows a battle. Init fills the panels from the result and the quest's
 * row, AfterOpen starts a victory or defeat sequence, and closing works out which scene to load.
 * The sequences await the panels' entrances one after another and hold the close button disabled
 * until they end or fail. A chase sends the same result data to the server with a count; the
 * response is stored in that data, the affected panels are filled again and a shorter sequence
 * runs. The quest type decides which panels take part, above all whether stars or damage are
 * shown.
 */
#include "game/battle/ui/result/ui_battle_result.h"

#include "game/battle/records/battle_result_data.h"
#include "game/battle/ui/battle_ui_utils.h"
#include "game/competitive/war_map/world_war_scene_argument.h"
#include "game/maps/area_map_scene_argument.h"
#include "game/maps/world_map_scene_argument.h"
#include "game/ui/common/popups/ui_get_reward_bubble.h"

namespace game {

REGISTER_SCREEN(UIBattleResult, UIBattleResult::AssetName)

namespace {

constexpr auto upgradeBubbleKey = "CORPS_UPGRADE";

// A panel that cannot be filled, for example for a missing row, is hidden: the player must still be able to leave.
template <class Panel, class Fill> void FillOrHide(const Ref<Panel>& panel, Fill fill) {
    // Catching here keeps one failed panel from stopping the rest of Init. A panel that fails
    // halfway is hidden with whatever it had received.
    try {
        fill(*panel);
    } catch (const std::exception& error) {
        LogError(error.what());
        SetShown(panel, false);
    }
}

bool HasSubscriptionBuff() {
    // Only the last contract in a product's list is checked for its end time, and the list is
    // tested for being empty before back() is called. A product without a buff id does not count,
    // even while its contract runs.
    return std::ranges::any_of(Game::ServerGeneralData()->contractList, [](auto& product) {
        auto* contracts = Game::PlayerData()->purchase->contractMap.Find(product->id);
        return !product->buffId.empty() && contracts && !contracts->empty() &&
               contracts->back().endTime > DateTimeUtils::UtcNowTimestampSync();
    });
}

Routine OpenUpgradeBubble(double delay) {
    co_await Seconds(delay);
    WithScreen<UIGetRewardBubble>([](UIGetRewardBubble& bubble) { bubble.Open(upgradeBubbleKey, {}); });
}

}  // namespace

// These quests show damage reports in place of stars and the loss report, use the purple frame and
// are not presented as defeats.
bool UIBattleResult::IsScoredByDamage() const { return IsMilestoneBoss(QuestType()) || QuestType() == EQuestType::WorldWar; }

void UIBattleResult::Init(Shared<BattleResultData> result, bool forceTutorial) {
    using StarMode = BattleResultStarModule::EModuleMode;
    // References, result and quest row come first, because the type checks and the setters below
    // read them.
    InitReferences();
    resultData = std::move(result);
    questData = GameTable::QuestData(resultData->QuestId);
    isForceTutorial = forceTutorial;
    closeButton->OnClick += {this, &UIBattleResult::LeaveBattleResult};
    // The sequences enable it again, both at their end and from their error handlers.
    closeButton->SetInteractable(false);
    unlockQuestWindow->Init();
    SetFrame();
    // A star boss gets purple stars even when it is a review; a review of another quest gets the
    // mixed ones.
    if (IsScoredByDamage()) CloseStarModule();
    else
        SetStarModule(questData->ThreeStarId, IsStarBoss()         ? StarMode::Purple
                                              : resultData->Review ? StarMode::Mix
                                                                   : StarMode::Yellow);
    SetBossPanels();
    SetSoldierLossReport();
    SetQuestReward();
    suggestionBanners->SetActive(false);
    for (auto& suggestion : suggestionImgs) suggestion->SetAlpha(0);
    if (Game::IsQuestCanChase(QuestType())) SetChase();
}

void UIBattleResult::SetFrame() {
    using Banner = BattleResultLeftBannerModule::EModuleMode;
    using Deco = BattleResultDecoModule;
    // One number is cast to three different enums below, so Yellow, Blue and Purple must keep the
    // values 0, 1 and 2 in each.
    constexpr int yellow = 0, blue = 1, purple = 2;  // the same in every module
    // Purple takes precedence over the outcome: a lost world war battle is still purple, while an
    // ordinary loss is blue.
    int color = IsStarBoss() || IsScoredByDamage() ? purple : resultData->PlayerWin ? yellow : blue;
    bgModule->SetModule(BattleResultBgModule::EModuleMode(color));
    leftBannerModule->SetModule(IsMilestoneBoss(QuestType()) ? Banner::PurpleNoDeco : Banner(color));
    decoModule->SetModule(Deco::EModuleMode(color),
                          IsScoredByDamage() ? Deco::EModulePosition::Bottom : Deco::EModulePosition::Top);
    constexpr auto rewards = "1457", noRewards = "1455";
    decoModule->SetDecoText(Game::GetMessage(IsScoredByDamage() || resultData->HasReward ? rewards : noRewards));
}

void UIBattleResult::SetStarModule(int threeStarId, BattleResultStarModule::EModuleMode mode) {
    auto conditions = GameTable::QuestCondition->Find(threeStarId);
    if (!conditions) {
        // An id below 1 means the quest has no star conditions and is passed over quietly; a
        // positive id without a row is logged. Either way the stars are hidden.
        if (threeStarId >= 1) LogError(Format("Quest {0} has no star conditions with id {1}", questData->Index, threeStarId));
        CloseStarModule();
        return;
    }
    // Stops at the shorter list: with three results but two conditions, only the first two stars
    // are set.
    for (std::size_t i = 0; i < std::min(resultData->ResultStars.size(), conditions->QuestConditionList.size()); ++i)
        starModules.at(i)->SetModule(mode, resultData->ResultStars[i], ConditionText(conditions->QuestConditionList[i]));
}

void UIBattleResult::CloseStarModule() {
    for (auto& star : starModules) SetShown(star, false);
}

void UIBattleResult::SetBossPanels() {
    SetShown(worldWarReport, false);
    // Filled separately from the chain below, because star bosses, which are handled in none of
    // its branches, need it as well.
    if (IsStarBoss() || IsScoredByDamage()) FillOrHide(bossResultInfo, [this](auto& info) { info.Set(*questData, *resultData); });
    if (IsMilestoneBoss(QuestType())) {
        bossBanner->Set(*questData);
        FillOrHide(bossReport, [this](auto& report) { report.Set(*resultData); });
    } else if (QuestType() == EQuestType::WorldWar) {
        FillOrHide(worldwarBossBanner, [this](auto& banner) { banner.SetWorldWarBoss(*questData); });
        FillOrHide(worldWarReport, [this](auto& report) { report.Set(*resultData); });
    } else if (QuestType() == EQuestType::WorldWarPVP) {
        FillOrHide(worldWarInfo, [this](auto& info) { info.Set(*resultData); });
    }
}

void UIBattleResult::SetSoldierLossReport() {
    using Mode = BattleReport::EModuleMode;
    // The damage report takes this place for such quests.
    if (IsScoredByDamage()) SetShown(lostReport, false);
    else lostReport->SetModule(IsStarBoss() ? Mode::Purple : resultData->PlayerWin ? Mode::Yello : Mode::Blue);
}

void UIBattleResult::SetQuestReward() {
    auto& result = *resultData;
    // Leaves the panels and hasActiveBuff as they are, so the subscription icon stays off when
    // there was no reward at first.
    if (!result.HasReward) return;
    SetShown(challengeQuestReward, IsChallenge());
    SetShown(normalQuestReward, !IsChallenge());
    hasActiveBuff = HasSubscriptionBuff();
    if (IsChallenge()) {
        FillOrHide(challengeQuestReward, [&](auto& panel) {
            // The item lists are passed from resultData, so a call after a chase shows the amounts
            // of the response.
            panel.SetQuestReward(*questData, result, result.ItemRewards, result.ItemBonus, InitialOrderInLayer());
        });
        return;
    }
    normalQuestReward->SetReward(QuestType(), result.ItemRewards, result.ItemBonus, result.DiffRankScore, InitialOrderInLayer());
    bool isLow = IsScoredByDamage();  // below the damage report
    normalQuestRewardRT->SetAnchoredPosition(isLow ? Vector2{480, -184} : Vector2{550, -50});
    subsBuffIconRT->SetAnchoredPosition(isLow ? Vector2{-100, -184} : Vector2{-50, -80});
}

void UIBattleResult::SetChase() {
    constexpr int warTicket = 111;
    // Declared with auto, this is a copy, so erasing the other cards below does not change the
    // scene's own list.
    auto soldiers = Game::BattleInfo->SceneArguments()->BattleCards;
    std::erase_if(soldiers, [](auto& card) { return !card->UnitData()->IsSoldier(); });
    FillOrHide(battleResultChase, [&](auto& window) {
        // War battles pay with tickets and others with energy; the quest's RequiredEnergy is the
        // price per chase in both cases.
        window.Set({.requiredId = IsWarBattle() ? warTicket : Currency::Energy,
                    .requiredCount = questData->RequiredEnergy,
                    .playerCards = soldiers,
                    .isPlayerWin = resultData->PlayerWin,
                    .callback = {this, &UIBattleResult::SendBattleResultChase}});
    });
}

void UIBattleResult::AfterOpen() {
    UICanvasBase::AfterOpen();
    // Lost VIP boss and damage scored battles still get the victory sequence, since their result
    // is shown whatever the outcome.
    bool isDefeat = !resultData->PlayerWin && QuestType() != EQuestType::VipBoss && !IsScoredByDamage();
    // The chase sequence uses the same name with Replace, so the two cannot run side by side and
    // compete for the close button.
    StartRoutine(this, "perform", IfRunning::Replace, StopWhen::Destroyed,
                 isDefeat ? DefeatPerformSequence() : VictoryPerformSequence());
}

Routine UIBattleResult::VictoryPerformSequence() {
    static constexpr float starFinalPos[] = {-700, -635, -570};
    // Set up before the first step, so that an error in a later one still lets the player leave.
    co_await OnError({this, [this] { closeButton->SetInteractable(true); }});
    Game::PlayExtra("bgm_ui_04", 0);
    Game::PlayOneShotSFX("sou_021");
    co_await leftBannerModule->ShowPerform();
    // The three stars enter one after another, 0.21 seconds apart; milestone bosses have no stars
    // and skip the wait.
    if (!IsMilestoneBoss(QuestType()))
        for (std::size_t i = 0; i < std::size(starFinalPos); ++i) co_await starModules.at(i)->ShowPerform(starFinalPos[i]);
    ShowBossPanels();
    if (IsMilestoneBoss(QuestType())) co_await bossReport->ShowPerform();
    if (QuestType() == EQuestType::WorldWar) co_await worldWarReport->ShowPerform();
    co_await decoModule->ShowPerform();
    co_await PerformRewards();
    ShowRewardExtras();
    // Awaited here, so the bubble is opened before the deferred notice. After a chase it runs on
    // its own instead.
    if (HasUpgradeBubble()) co_await OpenUpgradeBubble(0);
    co_await ShowDeferredNotice();
    // The quest notice is the last step, and the close button stays disabled until its text has
    // appeared.
    if (auto messageIndex = TryGetRewardDialogueIndex()) co_await unlockQuestWindow->PerformSequence(*messageIndex);
    closeButton->SetInteractable(true);
}

Routine UIBattleResult::DefeatPerformSequence() {
    co_await OnError({this, [this] { closeButton->SetInteractable(true); }});
    Game::PlayExtra("bgm_ui_05", 0);
    Game::PlayOneShotSFX("sou_023");
    co_await leftBannerModule->ShowPerform();
    co_await decoModule->ShowPerform();
    // A defeat shows either the rewards or the suggestions, not both.
    if (resultData->HasReward) {
        co_await PerformRewards();
        ShowRewardExtras();
    } else {
        suggestionBanners->SetActive(true);
        for (auto& suggestion : suggestionImgs) {
            FadeTo(suggestion, 1, 0.42);
            // Shorter than the 0.42 second fade, so the next suggestion starts while this one is
            // still appearing.
            co_await Seconds(0.175);
        }
    }
    closeButton->SetInteractable(true);
}

void UIBattleResult::ShowBossPanels() {
    if (IsStarBoss() || IsMilestoneBoss(QuestType())) SetShown(bossResultInfo, true);
    if (IsMilestoneBoss(QuestType())) SetShown(bossBanner, true);
    // For both kinds of war battle, the info panel gives way to the boss banner.
    if (IsWarBattle()) {
        SetShown(worldWarInfo, false);
        SetShown(worldwarBossBanner, true);
    }
}

Routine UIBattleResult::PerformRewards() {
    // Hands the panel's routine to the caller, which has to await it. The choice matches the panel
    // that SetQuestReward filled.
    return IsChallenge() ? challengeQuestReward->ShowPerform() : normalQuestReward->ShowPerform();
}

void UIBattleResult::ShowRewardExtras() {
    // hasActiveBuff comes from the last SetQuestReward that found a reward, so that call has to
    // precede this one.
    subsBuffIcon->SetActive(hasActiveBuff && resultData->HasReward);
    SetShown(chaseButton, Game::IsQuestCanChase(QuestType()));
}

bool UIBattleResult::HasUpgradeBubble() const {
    // Both are needed: diamonds in this result and a bubble reward registered under the key.
    return resultData->BubbleDiamondAmount != 0 && UIGetRewardBubble::HasReward(upgradeBubbleKey);
}

Routine UIBattleResult::ShowDeferredNotice() {
    auto notice = Game::DelayShowNotice();
    if (!notice) co_return;
    // Cleared before the notice runs, so the same notice is not picked up again by the sequence
    // after a chase.
    Game::UpdateDelayShow({});
    // Must be set before the call: a notice that finishes immediately would otherwise reset the
    // flag first, and the wait below would never end.
    waitingNotice = true;
    notice({this, [this] { waitingNotice = false; }});
    co_await Until([this] { return !waitingNotice; });
}

std::optional<std::string> UIBattleResult::TryGetRewardDialogueIndex() const {
    bool isFirstClear =
        !resultData->Review && resultData->PlayerWin && Game::PlayerRecordCache()->GetQuestStar(questData->Index) == 0;
    if (!isFirstClear || questData->RewardDialogueIndex.empty()) return std::nullopt;
    return questData->RewardDialogueIndex;
}

void UIBattleResult::OnClickButtonChase() { SetShown(battleResultChase, true); }

void UIBattleResult::SendBattleResultChase(int count) {
    // Kept in the result data, both for the request and for the count on the strip once the
    // response arrives.
    resultData->sweep = count;
    ServerAPI::RequestQuestResult(UQuestResult(*resultData), {this, &UIBattleResult::ProcessBattleResultResponse});
}

void UIBattleResult::ProcessBattleResultResponse(DQuestResult& response) {
    using Mode = BattleResultChaseModule::EModuleMode;
    // The result screen is not updated on failure; the player returns to the previous scene
    // directly, without the arguments that LeaveBattleResult would build.
    if (!response.Succeeded()) {
        Game::LoadScene(Game::BattleInfo->PrevSceneArgs());
        return;
    }
    SetShown(chaseButton, false);
    // Has to precede the setters below, which read the outcome and the rewards from resultData.
    resultData->SetResponseData(response);
    chaseModule->SetModule(resultData->PlayerWin ? Mode::Yellow : Mode::Blue, resultData->sweep);
    // Replaces only the words, so the banner keeps the color of the original outcome.
    leftBannerModule->SetTitle(BattleResultLeftBannerModule::RESULT);
    SetSoldierLossReport();
    CloseStarModule();
    SetQuestReward();
    StartRoutine(this, "perform", IfRunning::Replace, StopWhen::Destroyed, StartChasePerform());
}

Routine UIBattleResult::StartChasePerform() {
    co_await OnError({this, [this] { closeButton->SetInteractable(true); }});
    // The first sequence may already have enabled the button, so it is locked again while the new
    // rewards appear.
    closeButton->SetInteractable(false);
    co_await chaseModule->ShowPerform();
    if (IsMilestoneBoss(QuestType())) co_await bossReport->ShowPerform();
    co_await decoModule->ShowPerform();
    co_await PerformRewards();
    co_await ShowDeferredNotice();
    // Started rather than awaited, so the close button does not wait for the bubble's one second
    // delay.
    if (HasUpgradeBubble()) StartRoutine(nullptr, "upgrade bubble", IfRunning::Parallel, OpenUpgradeBubble(1));
    closeButton->SetInteractable(true);
}

void UIBattleResult::GetBackButtonClick() {
    // The back button obeys the same lock as the close button, so it cannot cut a running sequence
    // short.
    if (closeButton->Interactable() && Closeable()) LeaveBattleResult();
}

SceneArguments UIBattleResult::ReturnArguments() const {
    auto& previous = Game::BattleInfo->PrevSceneArgs();
    // The type of the previous scene's arguments tells where the battle was started from, and a
    // fresh argument of that type is built for the way back.
    if (auto map = DynamicCast<AreaMapSceneArgument>(previous)) {
        bool isOnMap =
            QuestType() == EQuestType::AreaMapStage || QuestType() == EQuestType::VipBoss || QuestType() == EQuestType::Collab;
        bool isCleared = resultData->PlayerWin && resultData->IsClear();
        // The quest index is passed on only for a cleared quest of these three types; 0 stands for
        // no newly cleared stage.
        return MakeShared<AreaMapSceneArgument>(map->MainStoryData, false, isCleared && isOnMap ? questData->Index : 0);
    }
    if (DynamicCast<WorldMapSceneArgument>(previous))
        return MakeShared<WorldMapSceneArgument>(BattleSceneArguments::SceneName, "");
    if (auto war = DynamicCast<WorldWarSceneArgument>(previous))
        return MakeShared<WorldWarSceneArgument>(*war);  // keeps the view
    // Tells LeaveBattleResult to reuse the previous arguments unchanged.
    return nullptr;
}

void UIBattleResult::LeaveBattleResult() {
    auto& previous = Game::BattleInfo->PrevSceneArgs();
    auto next = ReturnArguments();
    if (next) {
        // A forced tutorial is looked up even after a defeat; otherwise the battle has to be won
        // and cleared.
        bool startsTutorial = (resultData->PlayerWin && resultData->IsClear()) || isForceTutorial;
        next->TutorialId = startsTutorial ? GameTable::Tutorial->FindAfterBattleTutorial(questData->Index) : 0;
        next->ForceTutorial = isForceTutorial;
        // Carried over by hand, because the new arguments were built without them in the area and
        // world map cases.
        next->UiCommands = previous->UiCommands;
    }
    Game::LoadScene(next ? next : previous);
    EnableInput();
}

}  // namespace game
