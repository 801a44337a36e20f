// Named timers. Each is shared between its owner and the time manager, which holds it while it runs:
//
//   auto timer = MakeShared<AppTimer>("combo", EUpdateFrequency::PerFrame, false);
//   timer->SetCallbacks({this, &X::ShowRest}, {this, &X::EndCombo})->Run(3);
//
// To use one again after its end, make a new one: the end takes its callbacks away, and it from the time manager.
#pragma once
#include <memory>
#include <string>
#include "runtime/base/action.h"
#include "runtime/base/date.h"
#include "runtime/base/enumeration.h"
#include "runtime/frame/routine.h"

namespace Norvane {

using namespace rt;

ENUM(EUpdateFrequency, PerFrame, PerSecond)

class ITimer : public Entity {
public:
    ITimer(std::string key, EUpdateFrequency frequency) : key(std::move(key)), frequency(frequency) {}
    const std::string& Key() const { return key; }
    float Percent() const { return percent; }
    virtual TimeSpan ExecutionTime() const = 0;
    virtual TimeSpan RemainingTime() const = 0;

    const std::string key;
    float percent = 0;  // from 0 to 1, when it is complete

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
    void ClearCompleteEvent() { onComplete.Clear(); }
    // Ends it and forgets its callbacks. Owners call Remove.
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

    // In place of an earlier run. The routine keeps the timer alive.
    RoutineHandle Start(Routine count) { return StartRoutine(this, "timer " + key, Again::Replace, Tie::None, std::move(count)); }

    Event<T&> onUpdate, onComplete;
};

// Counts seconds of the game's time, or of real time if it ignores the time scale.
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
    // As many times as it was paused, it must be resumed.
    void Pause();
    void Resume();
    void Remove();

    int loopCount = 0;  // how often it runs again; below 0 for ever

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

// Goes by the server's clock, which may leap at a login.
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
    virtual bool GoesOn() = 0;  // once it is complete

    DateTime startTime;
    TimeSpan totalTime, executionTime;

private:
    static Routine Count(Shared<ClockTimer> timer);
    bool Step();  // false at the end
};

// Runs from one moment to another.
class RealTimer final : public ClockTimer<RealTimer> {
public:
    using ClockTimer::ClockTimer;
    void AddCompleteEvent(Callback callback);  // called at once if the timer is complete already

    // Run again it forgets its callbacks; those that are added afterwards count.
    Pointer Run(double seconds);
    Pointer Run(std::int64_t startTimeStamp, std::int64_t endTimeStamp);
    void UpdateEndTime(std::int64_t timeStamp) { totalTime = DateTime::Unix(timeStamp) - startTime; }
    void Remove();

private:
    Pointer Run(DateTime start, TimeSpan length);
    bool GoesOn() override;
};

// Completes every day at the same time, until the time manager is told to remove its key.
class ScheduleTimer final : public ClockTimer<ScheduleTimer> {
public:
    using ClockTimer::ClockTimer;
    void AddCompleteEvent(Callback callback) { onComplete += std::move(callback); }

    Pointer Run(int targetHour, int targetMinute);  // UTC
    Pointer RunLocal(int targetHour, int targetMinute);

private:
    Pointer RunUntil(DateTime target);
    bool GoesOn() override;

    DateTime targetTime;
};

}  // namespace Norvane
