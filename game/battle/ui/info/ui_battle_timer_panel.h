// A countdown in seconds that pulses during the last ten. The layout part is "battle_timer".
#pragma once
#include "game/ui/screen.h"

namespace game {

// Keeps no time of its own: what it shows comes from Init or from the timer passed to its
// handlers.
class UIBattleTimerPanel : public Component {
    COMPONENT(UIBattleTimerPanel, Component)
    FIELDS(timeLabel, alertTextMaterial, alertBackgroundImage, bgImage, lockImage, pauseBackgroundImage, timesupEffectImage)

public:
    // Without needAlertEffect just the times-up image is left out, while the label still pulses.
    void Init(int timeLimit, bool needAlertEffect);
    void OnBattleTimerUpdate(AppTimer& timer);
    // Writes the zero itself, so the final label does not depend on a last update.
    void OnBattleTimerEnd(AppTimer&) { timeLabel->SetText("0"); }
    void OnBattleTimerPause(AppTimer& timer) { SetPaused(true, timer); }
    void OnBattleTimerResume(AppTimer& timer) { SetPaused(false, timer); }

private:
    void SetPaused(bool paused, const AppTimer& timer);
    void PlayAlert();

    Ref<NorvaneText> timeLabel;
    MaterialPtr alertTextMaterial;  // optional
    Ref<Image> alertBackgroundImage, lockImage, pauseBackgroundImage;
    Ref<Image> timesupEffectImage;  // optional
    Ref<NorvaneMultiStateImage> bgImage;
    // isPaused holds back the alert if updates arrive during a pause.
    bool isNeedAlertEffect = true, isPaused = false;
};

}  // namespace game
