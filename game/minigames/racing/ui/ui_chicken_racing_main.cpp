#include "game/minigames/racing/ui/ui_chicken_racing_main.h"

#include "game/minigames/racing/chicken_racing_event.h"
#include "game/minigames/racing/ui/chicken_racing_result.h"
#include "game/ui/common/widget_utils.h"
#include "runtime/frame/fixed_step.h"
#include "runtime/motion/particles.h"

namespace game {

REGISTER_SCREEN(UIChickenRacingMain, UIChickenRacingMain::AssetName)

void UIChickenRacingMain::Awake() {
    UICanvasBase::Awake();
    OnRaceEvent(EChickenRacingEvent::CHICKENRACING_BET_CHICKEN_RACING,
                {this, [this](const EventArguments& rank) { UpdateBetChickenRank(*rank.Get<int>(0)); }});
    timeObj->SetActive(true);
    tweenPlayer->Rewind();
    betChickenObj->SetActive(false);
    SetShown(raceStatusCanvasGroup, true);
    raceStatusCanvasGroup->SetAlpha(0);
    SetShown(blueBgEffect, false);
    uiResult->Init();
}

void UIChickenRacingMain::Open(Action<> closed) {
    EnterStack(std::move(closed));
    Show();
    PlayOpening();
}

void UIChickenRacingMain::OnBegin(const ChickenRacingData& data, Action<> OnCompleted) {
    tweenPlayer->PlayForward();
    auto& row = *GameTable::RacingChickenData(data.bet);
    chickenIcon->SetSprite(Game::GetChickenSprite(row.Index));
    chickenNameText->SetText(Game::GetMessage(row.Name));
    UpdateBetChickenRank(1);
    betChickenObj->SetActive(true);
    PlayRaceStatusEffect(ERaceStatus::Start, std::move(OnCompleted));
}

void UIChickenRacingMain::UpdateBetChickenRank(int rank) {
    for (int shows = 1; auto& text : rankTexts) text->SetActive(shows++ == rank);
}

void UIChickenRacingMain::PlayRaceStatusEffect(ERaceStatus status, Action<> OnCompleted) {
    SetShown(blueBgEffect, true);
    if (!blueBgEffect->IsPlaying()) blueBgEffect->Play();
    raceStatusText->SetText(Game::GetEnumMessage(status));
    auto end = [this, OnCompleted] {
        blueBgEffect->Stop();
        blueBgEffect->Clear();
        raceStatusCanvasGroup->SetAlpha(0);
        OnCompleted();
    };
    NewSequence()
        .Append(FadeTo(raceStatusCanvasGroup, 1, 1).SetEase(Ease::InQuart))
        .Append(FadeTo(raceStatusCanvasGroup, 0, 1).SetEase(Ease::InQuart))
        .SetUnscaled()
        .OnComplete({this, end});
}

void UIChickenRacingMain::OnRaceStart() { StartRoutine(this, "timer", IfRunning::Replace, StopWhen::Destroyed, RunTimer()); }

Routine UIChickenRacingMain::RunTimer() {
    while (!isRaceFinish) {
        time += Clock::fixedStep;
        UpdateTimeText(time);
        co_await NextFixedStep();
    }
}

// Seconds and hundredths: 7.25 is "07:25".
void UIChickenRacingMain::UpdateTimeText(double t) {
    auto text = Format("{0:00.00}", t);
    std::ranges::replace(text, '.', ':');
    timeText->SetText(text);
}

void UIChickenRacingMain::OnRaceFinish(float finishTime) {
    isRaceFinish = true;
    UpdateTimeText(finishTime);
    PlayRaceStatusEffect(ERaceStatus::Finish);
}

void UIChickenRacingMain::ShowResultUI(Shared<ChickenRacingData> resultData) {
    SetShown(raceStatusCanvasGroup, false);
    timeObj->SetActive(false);
    betChickenObj->SetActive(false);
    uiResult->Open(std::move(resultData));
}

void UIChickenRacingMain::GetBackButtonClick() { Game::EventManager().SendEvent(EChickenRacingEvent::CHICKENRACING_INTERRUPT); }

}  // namespace game
