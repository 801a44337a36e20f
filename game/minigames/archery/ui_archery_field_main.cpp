#include "game/minigames/archery/ui_archery_field_main.h"

#include "game/battle/ui/info/ui_battle_timer_panel.h"
#include "game/minigames/archery/archery_field_info.h"
#include "game/minigames/archery/ui_archery_field.h"
#include "game/minigames/lobby_utils.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER_SCREEN(UIArcheryFieldMain, UIArcheryFieldMain::AssetName)

namespace {

// The bubble pops up, and then shows the line.
void SayInBubble(const Ref<Image>& bubble, const Ref<NorvaneText>& label, int dialogId) {
    auto& line = *GameTable::DialogData(dialogId);
    label->SetText(Game::GetMessage(line.Dialog_A));
    SetShown(label, false);
    SetShown(bubble, true);
    Action<> showLine(label.get(), [label] { SetShown(label, true); });
    ScaleTo(&bubble->GetTransform(), 1.f, 0.5).From(Vector3()).SetEase(Ease::OutBack).OnComplete(showLine);
    Game::PlayVoice(line.DubId);
}

}  // namespace

void UIArcheryFieldMain::Awake() {
    UICanvasBase::Awake();
    auto& events = Game::EventManager();
    events.AddEventHandler(EArcheryFieldEvent::OpeningEnd, {this, &UIArcheryFieldMain::OnOpeningEnd},
                           CacheMethod::CacheUntilSceneExit);
    events.AddEventHandler(EArcheryFieldEvent::ShootResult, {this, &UIArcheryFieldMain::OnShootResult},
                           CacheMethod::CacheUntilSceneExit);
    closeBtn->OnClick += {this, &UIArcheryFieldMain::OnClickCloseBtn};
    pauseToggle->OnValueChanged += {this, &UIArcheryFieldMain::OnClickPauseToggle};
    continueBtn->OnClick += {this, &UIArcheryFieldMain::OnClickContinueBtn};
    shootBtn->OnDown += {this, &UIArcheryFieldMain::OnClickShootBtn};
    resultCheckBtn->OnClick += {this, &UIArcheryFieldMain::Close};
    rewardParam = ToInt(Game::GetParameterTableValue("BOW_GAME_REWARD"));
}

void UIArcheryFieldMain::Init(const ArcheryFieldSceneArguments& sceneArgs, int questIndex, int archeryIndex, int inputGameIndex,
                              int inputStageIndex) {
    prevSceneArgs = sceneArgs.PrevSceneArgs;
    curQuestIndex = questIndex;
    curGameIndex = inputGameIndex;
    curStageIndex = inputStageIndex;
    curArcheryFieldIndex = archeryIndex;
    archeryGameData = Game::PlayerData()->bow->BowList.at(std::size_t(sceneArgs.GameIndex));
    curStageData = archeryGameData->stagesDic.At(archeryIndex);
    if (curStageIndex == 0)
        for (std::size_t i = 0; i < stageCount; ++i) {
            int id = sceneArgs.ArcheryFieldIndexList.at(i);
            recordData[id] = BowStageData(*GameTable::BowGameData(id));
        }

    pausePanel->SetActive(pauseToggle->IsOn());
    SetShown(aimImage, false);
    shootBtn->SetInteractable(false);
    ClearMainTimer();
    mainObj->SetActive(true);
    resultObj->SetActive(false);
    SetShown(readyCountdownText, false);
    SetShown(openingBubbleText, false);
    SetShown(openingBubbleImage, false);
    gameStartCanvasGroup->SetAlpha(0);
    if (curStageIndex > 0) OnOpeningEnd();

    arrowUseAmount = targetHitAmount = 0;
    UpdateGameInfo(curStageData, true);
    timerPanel->Init(curStageData.time, false);
}

void UIArcheryFieldMain::Open(Action<> closed) {
    if (Game::UIManager().IsStacked(*this)) return;  // a later stage: it must stay below an open message box
    EnterStack(std::move(closed));
    Show();
    PlayOpening();
}

void UIArcheryFieldMain::OnOpeningEnd() {
    auto& stage = *GameTable::BowGameData(curArcheryFieldIndex);
    ClearMainTimer();
    SetShown(readyCountdownText, false);
    timerPanel->Init(stage.TimeLimit, false);
    mainTimer = MakeShared<AppTimer>("archery_field_timer_main", EUpdateFrequency::PerSecond, false);
    mainTimer->SetCallbacks({timerPanel.get(), &UIBattleTimerPanel::OnBattleTimerUpdate}, {this, &UIArcheryFieldMain::OnTimeOut});
    PlayGameStartEffect(curStageData.time);
    SayInBubble(openingBubbleImage, openingBubbleText, stage.OpeningDialogId);
}

void UIArcheryFieldMain::PlayGameStartEffect(int timeLimit) {
    constexpr std::array<const char*, stageCount> stageTitles{"2751", "2752", "2753"};  // "Stage 1", "Stage 2", "Final stage"
    gameStartText->SetMessageIndex(stageTitles.at(std::size_t(curStageIndex)));
    Game::PlayOneShotSFX("sou_039");
    gameStartBgEffect->Play();
    auto onCompleted = [=, this] {
        if (!isLeaving) CloseBattleStartEffect(timeLimit);
    };
    NewSequence().Append(FadeTo(gameStartCanvasGroup, 1, 1).SetEase(Ease::InQuart)).AppendGap(1).OnComplete({this, onCompleted});
}

void UIArcheryFieldMain::CloseBattleStartEffect(int timeLimit) {
    openingBubbleImage->GetTransform().SetLocalScale({});
    SetShown(openingBubbleText, false);
    gameStartBgEffect->Stop();
    gameStartBgEffect->Clear();
    gameStartCanvasGroup->SetAlpha(0);
    mainTimer->Run(float(timeLimit));
    shootBtn->SetInteractable(true);
    SetShown(aimImage, true);
    Game::EventManager().SendEvent(EArcheryFieldEvent::MainStart);
}

void UIArcheryFieldMain::OnClickShootBtn() { Game::EventManager().SendEvent(EArcheryFieldEvent::ShootArrow); }

void UIArcheryFieldMain::OnShootResult(const EventArguments& arguments) {
    bool hit = *arguments.Get<bool>(0), lost = *arguments.Get<bool>(1), cleared = *arguments.Get<bool>(2);
    auto& record = recordData[curArcheryFieldIndex];
    ++record.bowUse;
    ++arrowUseAmount;
    record.targetHit += hit;
    targetHitAmount += hit;
    if (hit && cleared) ProccessGameResult(curArcheryFieldIndex, true, ElapsedSeconds(), curStageIndex == stageCount - 1);
    else if (lost) ProccessGameResult(curArcheryFieldIndex, /*isWin=*/false, ElapsedSeconds(), /*showResultPanel=*/true);
    UpdateGameInfo(curStageData, false);
}

void UIArcheryFieldMain::OnTimeOut() {
    timerPanel->OnBattleTimerUpdate(*mainTimer);
    ClearMainTimer();
    SetShown(aimImage, false);
    Game::EventManager().SendEvent(EArcheryFieldEvent::MainEnd);
    auto& record = recordData.At(curArcheryFieldIndex);
    if (record.targetHit >= record.target) return;
    ProccessGameResult(curArcheryFieldIndex, /*isWin=*/false, ElapsedSeconds(), /*showResultPanel=*/true);
    Game::EventManager().SendEvent(EArcheryFieldEvent::TimeLimitReach);
}

int UIArcheryFieldMain::ElapsedSeconds() const { return ToInt(mainTimer->ExecutionTime().TotalSeconds()); }

void UIArcheryFieldMain::ClearMainTimer() {
    if (mainTimer) mainTimer->Remove();
}

void UIArcheryFieldMain::ProccessGameResult(int archeryIndex, bool isWin, int timeSpend, bool showResultPanel) {
    auto& record = recordData[archeryIndex];
    record.stats = isWin;
    record.timeSpend = timeSpend;
    ClearMainTimer();
    SetShown(aimImage, false);
    if (!showResultPanel) return;
    RequestArcheryFieldResult(isWin, {});
    ShowResult(*GameTable::BowGameData(archeryIndex), isWin);
}

void UIArcheryFieldMain::ShowResult(const BowGameData& stage, bool isWin) {
    mainObj->SetActive(false);
    resultObj->SetActive(true);
    GetDiamondResult();
    winHintObj->SetActive(isWin);
    loseHintObj->SetActive(!isWin);
    for (std::size_t row = 0; auto& [id, record] : recordData)
        ShowTargetIcons(*resultLayoutTrans.at(row++), targetBgImageRef, record.target, record.targetHit);
    SayInBubble(resultBubbleImage, resultBubbleText, isWin ? stage.WinDialogId : stage.LoseDialogId);
}

void UIArcheryFieldMain::RequestArcheryFieldResult(bool isWin, Action<> onCompleted) {
    isSendingResult = true;
    auto outcome = BattleResultData::GenerateArcheryFieldData(curQuestIndex, curGameIndex, isWin, recordData);
    auto onResponse = [=, this](DQuestResult& response) {
        isSendingResult = false;
        if (response.Succeeded()) onCompleted();
        else questionFreeze.Release();  // a game that could not be abandoned continues
    };
    ServerAPI::RequestQuestResult(UQuestResult(*outcome), {this, onResponse});
}

int UIArcheryFieldMain::Diamonds() const {
    int units = 0;
    for (auto& [id, record] : recordData) units += record.targetHit + (record.stats == 1 ? record.time - record.timeSpend : 0);
    return units * rewardParam;
}

int UIArcheryFieldMain::GetDiamondResult() {
    int diamonds = Diamonds();
    resultDiamondAmountText->SetText(ToText(diamonds));
    return diamonds;
}

void UIArcheryFieldMain::UpdateGameInfo(const BowStageData& stageData, bool setStageInfo) {
    if (setStageInfo) {
        for (int i = 0; auto& marker : stageFrameToggle) marker->SetIsOnSilently(i++ <= curStageIndex);
        for (int i = 0; auto& label : stageText) label->SetTextColor(i++ > curStageIndex ? ETextColor::Gray : ETextColor::Yellow);
        for (int i = 0; auto& line : stageDeco) line->SetIsOnSilently(i++ < curStageIndex);
    }
    bool anyCleared = std::ranges::any_of(recordData, [](auto& entry) { return entry.second.stats == 1; });
    diamondAmountText->SetText(anyCleared ? ToText(Diamonds()) : "--");
    leftArrowText->SetText(Format("x{0}", stageData.bow - stageData.bowUse - arrowUseAmount));
    totalArrowText->SetText(Format("/{0}", stageData.bow));
    ShowTargetIcons(*inGamelayoutTrans, targetBgImageRef, stageData.target, stageData.targetHit + targetHitAmount);
}

void UIArcheryFieldMain::OnClickPauseToggle(NorvaneToggle& toggle) {
    if (!toggle.IsOn()) {
        OnClickContinueBtn();
        return;
    }
    pausePanel->SetActive(true);
    pauseHintObj->SetActive(true);
    SetShown(pauseCountdownText, false);
    continueBtn->SetInteractable(true);
    pauseFreeze = ScopedTimeScale(0);
}

void UIArcheryFieldMain::OnClickContinueBtn() {
    pauseHintObj->SetActive(false);
    SetShown(pauseCountdownText, true);
    continueBtn->SetInteractable(false);
    pauseToggle->SetInteractable(false);
    auto showSeconds = [this](AppTimer& timer) { pauseCountdownText->SetText(ToText(timer.RemainingTime().SecondsPart(), "D")); };
    recoverTimer = MakeShared<AppTimer>("recover_timer", EUpdateFrequency::PerSecond, true);
    recoverTimer->SetCallbacks({this, showSeconds}, {this, &UIArcheryFieldMain::EndPause})->Run(3);
}

void UIArcheryFieldMain::EndPause() {
    pausePanel->SetActive(false);
    pauseToggle->SetInteractable(true);
    pauseToggle->SetIsOnSilently(false);
    pauseFreeze.Release();
}

void UIArcheryFieldMain::GetBackButtonClick() {
    if (resultObj->ActiveSelf()) Close();
    else if (!isSendingResult) OnClickCloseBtn();
}

void UIArcheryFieldMain::OnClickCloseBtn() {
    questionFreeze = ScopedTimeScale(0);
    Action<> abandon(this, [this] { RequestArcheryFieldResult(false, {this, &UIArcheryFieldMain::Close}); });
    Action<> cancel(this, [this] { questionFreeze.Release(); });
    Game::ShowMessageBox(MessageBoxTable("2757", abandon, cancel));  // "Leave the game?"
}

void UIArcheryFieldMain::Close() {
    if (std::exchange(isLeaving, true)) return;
    LeaveStack();
    if (tweenPlayer && useCloseTween) tweenPlayer->PlayBackwardSolid({this, &UIArcheryFieldMain::Leave});
    else Leave();
}

void UIArcheryFieldMain::Leave() {
    GetObject().SetActive(false);
    onClosed();
    if (!prevSceneArgs || Game::IsLoadingScene()) return;  // a restart or a scene change is closing the screen
    ReopenLobbyIn<UIArcheryField>(*prevSceneArgs, ToText(curGameIndex));
    Game::LoadScene(prevSceneArgs);
}

void UIArcheryFieldMain::OnDisable() {
    ClearMainTimer();
    if (recoverTimer) recoverTimer->Remove();
    questionFreeze.Release();
    pauseFreeze.Release();
}

}  // namespace game
