// Named timers. Each is shared between its owner and the time manager, which holds it while it runs:
//
//   auto timer = MakeShared<AppTimer>("combo", EUpdateFrequency::PerFrame, false);
//   timer->SetCallbacks({this, &X::ShowRest}, {this, &X::EndCombo})->Run(3);
//
// A finished timer loses its callbacks and leaves the time manager: create a new one instead of reusing it.
#pragma once
#include <memory>
#include <string>
#include "framework/forward.h"
#include "runtime/base/action.h"
#include "runtime/base/date.h"
#include "runtime/base/enumeration.h"
#include "runtime/frame/routine.h"

namespace Norvane {

ENUM(EUpdateFrequency, PerFrame, PerSecond)

class ITimer : public Entity {
public:
    ITimer(std::string key, EUpdateFrequency frequency) : key(std::move(key)), frequency(frequency) {}
    const std::string& Key() const { return key; }
    float Percent() const { return percent; }
    virtual TimeSpan ExecutionTime() const = 0;
    virtual TimeSpan RemainingTime() const = 0;

    const std::string key;
    float percent = 0;  // 0 to 1

protected:
    const EUpdateFrequency frequency;
};

template <class T> class Timer : public ITimer, public std::enable_shared_from_this<T> {
public:
    using ITimer::ITimer;
    using Pointer = Shared<T>;
    using Callback = Action<T&>;
    void RemoveUpdateEvent(const Callback& callback) { onUpdate -= callback; }
    void RemoveCompleteEvent(const Callback& callback) { onComplete -= callback; }
    void ClearUpdateEvent() { onUpdate.Clear(); }
    // Stops the timer and clears its callbacks. Owners call Remove instead.
    void Clear() {
        StopRoutines(this);
        onUpdate.Clear();
        onComplete.Clear();
    }

protected:
    Pointer Self() { return this->shared_from_this(); }
    Pointer Replace(Callback update, Callback complete) {
        onUpdate.Clear();
        onComplete.Clear();
        if (update) onUpdate += std::move(update);
        if (complete) onComplete += std::move(complete);
        return Self();
    }

    // Replaces an earlier run. The coroutine keeps the timer alive.
    RoutineHandle Start(Routine count) {
        return StartRoutine(this, "timer " + key, IfRunning::Replace, StopWhen::Never, std::move(count));
    }

    Event<T&> onUpdate, onComplete;

public:
    // Unused interface (docs/architecture.md)
    void ClearCompleteEvent() { onComplete.Clear(); }
};

// Counts game time, or real time with ignoreTimeScale.
class AppTimer final : public Timer<AppTimer> {
public:
    AppTimer(std::string key, EUpdateFrequency frequency, bool ignoreTimeScale)
        : Timer(std::move(key), frequency), ignoreTimeScale(ignoreTimeScale) {}
    TimeSpan ExecutionTime() const override { return TimeSpan::Seconds(executionTime); }
    TimeSpan RemainingTime() const override { return TimeSpan::Seconds(totalTime - executionTime); }

    Pointer SetCallbacks(Callback update, Callback complete) { return Replace(std::move(update), std::move(complete)); }
    void SetLoop(int count) { loopCount = count; }
    void AddUpdateEvent(Callback callback) { onUpdate += std::move(callback); }
    void AddCompleteEvent(Callback callback) { onComplete += std::move(callback); }
    void AddPauseEvent(Callback callback) { onPause += std::move(callback); }
    void AddResumeEvent(Callback callback) { onResume += std::move(callback); }

    Pointer Run(float totalSeconds);
    // Pauses nest: each needs its own Resume.
    void Pause();
    void Resume();
    void Remove();

    int loopCount = 0;  // remaining repeats; negative for endless

private:
    static Routine Count(Pointer timer);
    void Advance(float seconds);
    void Complete();

    const bool ignoreTimeScale;
    float totalTime = 0, executionTime = 0;
    int pauseCount = 0;
    RoutineHandle routine;
    Event<AppTimer&> onPause, onResume;
};

// Follows the server clock, which may jump at login.
template <class T> class ClockTimer : public Timer<T> {
public:
    using Timer<T>::Timer;
    using typename Timer<T>::Pointer;
    using typename Timer<T>::Callback;
    TimeSpan ExecutionTime() const override { return executionTime; }
    TimeSpan RemainingTime() const override { return totalTime - executionTime; }

    // An update callback is called at once, too.
    Pointer SetCallbacks(Callback update, Callback complete);
    void AddUpdateEvent(Callback callback);

protected:
    Pointer Begin();
    virtual bool ContinueAfterComplete() = 0;  // called on completion; true to keep running

    DateTime startTime;
    TimeSpan totalTime, executionTime;

private:
    static Routine Count(Shared<ClockTimer> timer);
    bool Step();  // false at the end
};

// Runs between two points in time.
class RealTimer final : public ClockTimer<RealTimer> {
public:
    using ClockTimer::ClockTimer;
    void AddCompleteEvent(Callback callback);  // called at once if the timer is complete already

    // Running it again clears its callbacks; add them afterwards.
    Pointer Run(double seconds);
    Pointer Run(std::int64_t startTimeStamp, std::int64_t endTimeStamp);
    void UpdateEndTime(std::int64_t timeStamp) { totalTime = DateTime::Unix(timeStamp) - startTime; }
    void Remove();

private:
    Pointer Run(DateTime start, TimeSpan length);
    bool ContinueAfterComplete() override;
};

// Completes every day at the same time, until its key is removed from the time manager.
class ScheduleTimer final : public ClockTimer<ScheduleTimer> {
public:
    using ClockTimer::ClockTimer;
    void AddCompleteEvent(Callback callback) { onComplete += std::move(callback); }

    Pointer Run(int targetHour, int targetMinute);  // UTC
    Pointer RunLocal(int targetHour, int targetMinute);

private:
    Pointer RunUntil(DateTime target);
    bool ContinueAfterComplete() override;

    DateTime targetTime;
};

}  // namespace Norvane
