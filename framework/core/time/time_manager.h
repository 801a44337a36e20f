// Owns the global time scale and the running timers.
#pragma once
#include <string>
#include "framework/core/service.h"
#include "framework/core/time/time_scale_controller.h"
#include "framework/core/time/timer_controller.h"
#include "framework/forward.h"
#include "runtime/frame/routine.h"

namespace Norvane {

class ITimeManager : public IService {
public:
    static constexpr std::string_view Name = "ITimeManager";
    // Pauses do not nest: one Resume ends them. A scale set while paused applies on Resume.
    virtual bool OnPausing() const = 0;
    virtual void Pause() = 0;
    virtual void Resume() = 0;
    virtual float GlobalTimeScale() const = 0;  // the target scale, also while paused
    virtual void SetGlobalTimeScale(float targetTimeScale) = 0;
    // Ramps the scale by 1 per realTimeDuration seconds. A negative initial scale means the current one.
    virtual void SetGlobalTimeScale(float targetTimeScale, float realTimeDuration, float initialTimeScale) = 0;

    // Called by the timers. Adding a RealTimer or ScheduleTimer stops the one with the same key.
    virtual void AddTimer(Shared<AppTimer> timer) = 0;
    virtual void AddTimer(Shared<RealTimer> timer) = 0;
    virtual void AddTimer(Shared<ScheduleTimer> timer) = 0;
    virtual void RemoveTimer(const Shared<AppTimer>& timer) = 0;
    virtual void RemoveTimer(const Shared<RealTimer>& timer) = 0;
    virtual void RemoveTimer(const std::string& scheduleTimerKey) = 0;

    virtual void AddTimeHandler(const std::string& groupId, Ref<ITimeHandler> handler) = 0;
    virtual void RemoveHandler(const std::string& groupId, const Ref<ITimeHandler>& handler) = 0;
    virtual void SetGlobalTimeScale(const std::string& groupId, float timeScale) = 0;  // throws for an unknown group
};

// Unaffected by scene changes and restarts.
class EngineTimeManager : public PermanentService<ITimeManager> {
    COMPONENT(EngineTimeManager, PermanentService<ITimeManager>)
    FIELDS()

public:
    bool OnPausing() const override { return onPausing; }
    void Pause() override;
    void Resume() override;
    float GlobalTimeScale() const override { return timeScale; }
    void SetGlobalTimeScale(float targetTimeScale) override;
    void SetGlobalTimeScale(float targetTimeScale, float realTimeDuration, float initialTimeScale) override;
    void AddTimer(Shared<AppTimer> timer) override { timerController.AddTimer(std::move(timer)); }
    void AddTimer(Shared<RealTimer> timer) override { timerController.AddTimer(std::move(timer)); }
    void AddTimer(Shared<ScheduleTimer> timer) override { timerController.AddTimer(std::move(timer)); }
    void RemoveTimer(const Shared<AppTimer>& timer) override { timerController.RemoveTimer(timer); }
    void RemoveTimer(const Shared<RealTimer>& timer) override { timerController.RemoveTimer(timer); }
    void RemoveTimer(const std::string& scheduleTimerKey) override { timerController.RemoveTimer(scheduleTimerKey); }
    void AddTimeHandler(const std::string& groupId, Ref<ITimeHandler> handler) override {
        timeScaleController.AddTimeHandler(groupId, std::move(handler));
    }
    void RemoveHandler(const std::string& groupId, const Ref<ITimeHandler>& handler) override {
        timeScaleController.RemoveHandler(groupId, handler);
    }
    void SetGlobalTimeScale(const std::string& groupId, float timeScale) override {
        timeScaleController.SetTimeScale(groupId, timeScale);
    }

protected:
    void OnDestroy() override;

private:
    Routine Ramp(float current, float target, float duration);

    float timeScale = 1;  // to apply when not paused
    bool onPausing = false;
    RoutineHandle ramp;
    TimerController timerController;
    TimeScaleController timeScaleController;
};

}  // namespace Norvane
