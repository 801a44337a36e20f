// Owns the global time scale and the running timers.
#pragma once
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>
#include "framework/core/service.h"
#include "framework/forward.h"
#include "runtime/frame/routine.h"

namespace Norvane {

// An object with its own time scale.
class ITimeHandler {
public:
    virtual void UpdateTimeScale(float timeScale) = 0;

protected:
    ~ITimeHandler() = default;
};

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
    void AddTimer(Shared<AppTimer> timer) override;
    void AddTimer(Shared<RealTimer> timer) override;
    void AddTimer(Shared<ScheduleTimer> timer) override;
    void RemoveTimer(const Shared<AppTimer>& timer) override;
    void RemoveTimer(const Shared<RealTimer>& timer) override;
    void RemoveTimer(const std::string& scheduleTimerKey) override;
    void AddTimeHandler(const std::string& groupId, Ref<ITimeHandler> handler) override;
    void RemoveHandler(const std::string& groupId, const Ref<ITimeHandler>& handler) override;
    void SetGlobalTimeScale(const std::string& groupId, float timeScale) override;

protected:
    void OnDestroy() override;

private:
    Routine Ramp(float current, float target, float duration);

    float timeScale = 1;  // to apply when not paused
    bool onPausing = false;
    RoutineHandle ramp;
    std::set<Shared<AppTimer>> appTimers;
    std::map<std::string, Shared<RealTimer>> realTimers;
    std::map<std::string, Shared<ScheduleTimer>> scheduleTimers;
    std::map<std::string, std::vector<Ref<ITimeHandler>>> timeHandlerGroupMap;
};

}  // namespace Norvane
