/*
 * Shows the seconds left and raises an alert near the end. Each timer update rewrites the label
 * and, in the last ten seconds, starts the alert animations again unless the panel is paused.
 * Pausing and resuming share one method that switches the images between the two states.
 */
#include "game/battle/ui/info/ui_battle_timer_panel.h"

#include "game/battle/ui/battle_ui_utils.h"

namespace game {

REGISTER(UIBattleTimerPanel)

namespace {
bool IsRunningOut(const AppTimer& timer) { return timer.RemainingTime().TotalSeconds() <= 10; }
}  // namespace

void UIBattleTimerPanel::Init(int timeLimit, bool needAlertEffect) {
    timeLabel->SetText(ToText(timeLimit));
    alertBackgroundImage->SetColor({1, 1, 1, 0});
    bgImage->SetSpriteState(0);
    SetShown(lockImage, false);
    isNeedAlertEffect = needAlertEffect;
}

void UIBattleTimerPanel::OnBattleTimerUpdate(AppTimer& timer) {
    timeLabel->SetText(ToText(timer.RemainingTime().TotalSeconds()));
    if (IsRunningOut(timer) && !isPaused) PlayAlert();
}

void UIBattleTimerPanel::PlayAlert() {
    UIUtils::SetAlpha(*alertBackgroundImage, 1);
    timeLabel->SetMaterial(alertTextMaterial);
    // One pulse takes half a second and the fade below 0.4 + 0.1 + 0.5 = 1 second. Updates that
    // came faster would overlap them.
    auto pulse = [this](float scale) { return ScaleTo(&timeLabel->GetTransform(), scale, 0.25).SetEase(Ease::Linear); };
    NewSequence().Append(pulse(1.15f)).Append(pulse(1));
    if (!timesupEffectImage || !isNeedAlertEffect) return;
    SetShown(timesupEffectImage, true);
    NewSequence()
        .Append(FadeTo(timesupEffectImage, 1, 0.4).SetEase(Ease::Linear))
        .AppendGap(0.1)
        .Append(FadeTo(timesupEffectImage, 0, 0.5).SetEase(Ease::Linear));
}

void UIBattleTimerPanel::SetPaused(bool paused, const AppTimer& timer) {
    isPaused = paused;
    bgImage->SetSpriteState(paused);
    SetShown(lockImage, paused);
    SetShown(pauseBackgroundImage, paused);
    if (timesupEffectImage) SetShown(timesupEffectImage, !paused);
    // Resuming with 8 seconds left brings the alert background back at once, with 30 left it stays
    // transparent.
    UIUtils::SetAlpha(*alertBackgroundImage, !paused && IsRunningOut(timer) ? 1 : 0);
}

}  // namespace game
