#include "game/competitive/war/ui_world_war_cycle_result.h"

#include "game/competitive/war_windows/cycle_countdown.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER_SCREEN(UIWorldWarCycleResult, UIWorldWarCycleResult::AssetName)

void UIWorldWarCycleResult::ShowCounter(int seconds) {
    SetShown(worldwarUpdateCount, true);
    SetShown(worldwarUpdateTitle, true);
    counterDownHandle =
        StartRoutine(this, "countdown", IfRunning::Replace, StopWhen::Destroyed, CountDownCycle(worldwarUpdateCount, seconds));
}

void UIWorldWarCycleResult::AfterOpen() {
    UICanvasBase::AfterOpen();
    Game::PlayOneShotSFX("sou_054");
}

void UIWorldWarCycleResult::Close() {
    UICanvasBase::Close();
    counterDownHandle.Stop();
    SetShown(worldwarUpdateCount, false);
    SetShown(worldwarUpdateTitle, false);
    std::exchange(closeAction, {})();
}

}  // namespace game
