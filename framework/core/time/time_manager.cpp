/*
 * Sets the clock's scale, at once or by a ramp, and lets a pause override it. The target is
 * remembered in timeScale, so that Resume can restore it.
 */
#include "framework/core/time/time_manager.h"

#include "framework/core/time/date_time_utils.h"
#include "runtime/base/type.h"
#include "runtime/frame/clock.h"

namespace Norvane {

REGISTER(EngineTimeManager)

void EngineTimeManager::OnDestroy() {
    DateTimeUtils::Forget();
    PermanentService::OnDestroy();
}

void EngineTimeManager::SetGlobalTimeScale(float target) {
    timeScale = target;
    ramp.Stop();
    // During a pause only the target is stored; Resume applies it.
    if (!onPausing) Clock::SetScale(target);
}

void EngineTimeManager::SetGlobalTimeScale(float target, float duration, float initial) {
    timeScale = target;
    ramp.Stop();
    ramp = StartRoutine(this, "time scale", IfRunning::Parallel, StopWhen::Destroyed,
                        Ramp(initial < 0 ? float(Clock::Scale()) : initial, target, duration));
}

Routine EngineTimeManager::Ramp(float current, float target, float duration) {
    for (; current != target; co_await NextFrame()) {
        // Still waits for the next frame, so a paused ramp keeps its progress.
        if (onPausing) continue;
        float step = float(Clock::RealDelta()) / duration, rest = target - current;
        // The last step lands exactly on the target, which ends the loop.
        if (std::abs(rest) > step) current += std::copysign(step, rest);
        else current = target;
        Clock::SetScale(current);
    }
}

void EngineTimeManager::Pause() {
    onPausing = true;
    Clock::SetScale(0);
}

void EngineTimeManager::Resume() {
    onPausing = false;
    // A live ramp sets the scale itself; jumping to the target would interrupt it.
    if (!ramp.Alive()) Clock::SetScale(timeScale);
}

}  // namespace Norvane
