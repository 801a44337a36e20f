#include "framework/core/time/time_manager.h"

#include "framework/core/time/date_time_utils.h"
#include "framework/core/time/timers.h"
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
    if (!onPausing) Clock::SetScale(target);
}

void EngineTimeManager::SetGlobalTimeScale(float target, float duration, float initial) {
    timeScale = target;
    ramp.Stop();
    ramp = StartRoutine(this, "time scale", Again::SideBySide, Tie::Life,
                        Ramp(initial < 0 ? float(Clock::Scale()) : initial, target, duration));
}

Routine EngineTimeManager::Ramp(float current, float target, float duration) {
    for (; current != target; co_await NextFrame()) {
        if (onPausing) continue;
        float step = float(Clock::RealDelta()) / duration, rest = target - current;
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
    if (!ramp.Alive()) Clock::SetScale(timeScale);
}

void EngineTimeManager::AddTimer(Shared<AppTimer> timer) { appTimers.insert(std::move(timer)); }

void EngineTimeManager::RemoveTimer(const Shared<AppTimer>& timer) {
    timer->Clear();
    appTimers.erase(timer);
}

void EngineTimeManager::AddTimer(Shared<RealTimer> timer) {
    auto& place = realTimers[timer->key];
    if (place) place->Clear();
    place = std::move(timer);
}

void EngineTimeManager::RemoveTimer(const Shared<RealTimer>& timer) {
    auto found = realTimers.find(timer->key);
    if (found == realTimers.end() || found->second != timer) return;
    timer->Clear();
    realTimers.erase(found);
}

void EngineTimeManager::AddTimer(Shared<ScheduleTimer> timer) {
    RemoveTimer(timer->key);
    scheduleTimers[timer->key] = std::move(timer);
}

void EngineTimeManager::RemoveTimer(const std::string& key) {
    auto timer = scheduleTimers.extract(key);
    if (timer) timer.mapped()->Clear();
}

void EngineTimeManager::AddTimeHandler(const std::string& groupId, Ref<ITimeHandler> handler) {
    timeHandlerGroupMap[groupId].push_back(std::move(handler));
}

void EngineTimeManager::RemoveHandler(const std::string& groupId, const Ref<ITimeHandler>& handler) {
    auto group = timeHandlerGroupMap.find(groupId);
    if (group == timeHandlerGroupMap.end()) return;
    auto& handlers = group->second;
    auto found = std::ranges::find_if(handlers, [&](auto& one) { return one.Same(handler); });
    if (found != handlers.end()) handlers.erase(found);
}

void EngineTimeManager::SetGlobalTimeScale(const std::string& groupId, float scale) {
    for (auto handler : std::vector(timeHandlerGroupMap.at(groupId)))
        if (handler) handler->UpdateTimeScale(scale);
}

}  // namespace Norvane
