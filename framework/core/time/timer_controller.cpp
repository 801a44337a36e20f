/*
 * Holds the running timers and stops those that are removed or displaced. App timers are told
 * apart by identity, so several may share a key, while the other two kinds have one timer per key.
 */
#include "framework/core/time/timer_controller.h"

#include "framework/core/time/timers.h"

namespace Norvane {

void TimerController::AddTimer(Shared<AppTimer> timer) { appTimers.insert(std::move(timer)); }

void TimerController::RemoveTimer(const Shared<AppTimer>& timer) {
    timer->Clear();
    appTimers.erase(timer);
}

void TimerController::AddTimer(Shared<RealTimer> timer) {
    auto& place = realTimers[timer->key];
    // The timer found here may be the one being added: running a RealTimer again clears its own
    // callbacks.
    if (place) place->Clear();
    place = std::move(timer);
}

void TimerController::RemoveTimer(const Shared<RealTimer>& timer) {
    auto found = realTimers.find(timer->key);
    // A timer displaced by a newer one with its key must not remove its successor.
    if (found == realTimers.end() || found->second != timer) return;
    timer->Clear();
    realTimers.erase(found);
}

void TimerController::AddTimer(Shared<ScheduleTimer> timer) {
    RemoveTimer(timer->key);
    scheduleTimers[timer->key] = std::move(timer);
}

void TimerController::RemoveTimer(const std::string& key) {
    // The extracted node keeps the timer alive until Clear has returned.
    auto timer = scheduleTimers.extract(key);
    if (timer) timer.mapped()->Clear();
}

}  // namespace Norvane
