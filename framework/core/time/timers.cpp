/*
 * Counts time in coroutines and reports progress and completion through callbacks. An AppTimer
 * adds up frames or seconds, while the clock timers compare the server clock with their start at
 * each step and so follow its jumps. Run registers a timer with the time manager and starts its
 * count. A finished timer removes itself there, which clears its callbacks; a ScheduleTimer moves
 * on to the next day instead.
 */
#include "framework/core/time/timers.h"

#include "framework/core/engine.h"
#include "framework/core/time/date_time_utils.h"
#include "framework/core/time/time_manager.h"
#include "runtime/frame/clock.h"

namespace Norvane {
namespace {

// Owners may outlive the time manager, at the end of the program.
template <class T> void RemoveFromManager(const T& timer) {
    if (auto* manager = Engine::GetService<ITimeManager>()) manager->RemoveTimer(timer);
}

float Fraction(TimeSpan done, TimeSpan total) {
    // A zero length counts as complete at once and is kept out of the division.
    if (total == TimeSpan()) return done >= total;
    return float(double(done.milliseconds) / double(total.milliseconds));
}

}  // namespace

AppTimer::Pointer AppTimer::Run(float totalSeconds) {
    totalTime = totalSeconds;
    executionTime = percent = 0;
    onUpdate(*this);
    Engine::TimeManager()->AddTimer(Self());
    // Start replaces a count still in progress, so a second Run begins again from 0 instead of
    // counting twice as fast.
    routine = Start(Count(Self()));
    return Self();
}

Routine AppTimer::Count(Pointer timer) {
    bool real = timer->ignoreTimeScale;
    // A repeat sets percent back to 0 in Complete, which keeps this loop going.
    while (timer->percent < 1) {
        if (timer->frequency == EUpdateFrequency::PerFrame) {
            co_await NextFrame();
            timer->Advance(float(real ? Clock::RealDelta() : Clock::Delta()));
        } else {
            // Whole seconds are counted, so a length of 2.5 reports 0.4 and 0.8 and completes
            // after the third second.
            if (real) co_await RealSeconds(1);
            else co_await Seconds(1);
            timer->Advance(1);
        }
    }
}

void AppTimer::Advance(float seconds) {
    // Comparing with the time left also catches a length of 0 before the division below. Any
    // excess is dropped, not carried into the next repeat.
    if (seconds >= totalTime - executionTime) {
        Complete();
        return;
    }
    executionTime += seconds;
    percent = executionTime / totalTime;
    onUpdate(*this);
}

void AppTimer::Complete() {
    executionTime = totalTime;
    percent = 1;
    onComplete(*this);
    // Read after the callbacks, so they can still change the number of repeats. With SetLoop(2)
    // the timer completes three times: the count goes from 2 to 1 to 0, and the third completion
    // removes it.
    if (loopCount == 0) {
        Remove();
        return;
    }
    if (loopCount > 0) --loopCount;
    executionTime = percent = 0;
}

void AppTimer::Pause() {
    ++pauseCount;
    onPause(*this);
    routine.Pause();
}

void AppTimer::Resume() {
    if (--pauseCount > 0) return;
    // Keeps a Resume without a Pause from leaving a negative count, which would cancel out a later
    // Pause.
    pauseCount = 0;
    onResume(*this);
    routine.Resume();
}

void AppTimer::Remove() { RemoveFromManager(Self()); }

template <class T> ClockTimer<T>::Pointer ClockTimer<T>::SetCallbacks(Callback update, Callback complete) {
    this->Replace(update, std::move(complete));
    update(static_cast<T&>(*this));
    return this->Self();
}

template <class T> void ClockTimer<T>::AddUpdateEvent(Callback callback) {
    this->onUpdate += callback;
    if (this->percent < 1) callback(static_cast<T&>(*this));
}

template <class T> ClockTimer<T>::Pointer ClockTimer<T>::Begin() {
    // Must come before Start: if this timer is already held under its key, AddTimer clears it and
    // stops its routines, which would include the new count.
    Engine::TimeManager()->AddTimer(this->Self());
    this->Start(Count(this->Self()));
    return this->Self();
}

template <class T> Routine ClockTimer<T>::Count(Shared<ClockTimer> timer) {
    // The first step comes before any wait, so Run itself reports progress, or completion if the
    // end has passed.
    while (timer->Step()) {
        if (timer->frequency == EUpdateFrequency::PerSecond) co_await RealSeconds(1);
        else co_await NextFrame();
    }
}

template <class T> bool ClockTimer<T>::Step() {
    executionTime = DateTimeUtils::UtcNowSync() - startTime;
    this->percent = Fraction(executionTime, totalTime);
    bool complete = this->percent >= 1;
    (complete ? this->onComplete : this->onUpdate)(static_cast<T&>(*this));
    // ContinueAfterComplete is called on completion only, after the callbacks.
    return !complete || ContinueAfterComplete();
}

// The template members are defined in this file, so each timer type built on ClockTimer needs its
// instantiation here.
template class ClockTimer<RealTimer>;
template class ClockTimer<ScheduleTimer>;

void RealTimer::AddCompleteEvent(Callback callback) {
    onComplete += std::move(callback);
    // Completion has emptied the list by then, so the new callback is called without repeating the
    // earlier ones.
    if (percent >= 1) onComplete(*this);
}

RealTimer::Pointer RealTimer::Run(double seconds) { return Run(DateTimeUtils::UtcNowSync(), TimeSpan::Seconds(seconds)); }

RealTimer::Pointer RealTimer::Run(std::int64_t startTimeStamp, std::int64_t endTimeStamp) {
    auto start = DateTime::Unix(startTimeStamp);
    return Run(start, DateTime::Unix(endTimeStamp) - start);
}

// The start may lie in the past: 30 seconds into a length of 40, the first step reports 0.75.
RealTimer::Pointer RealTimer::Run(DateTime start, TimeSpan length) {
    startTime = start;
    totalTime = length;
    return Begin();
}

bool RealTimer::ContinueAfterComplete() {
    Remove();
    return false;
}

void RealTimer::Remove() { RemoveFromManager(Self()); }

namespace {

DateTime NextAt(int hour, int minute, DateTime now) {
    DateTime target = now.Date() + TimeSpan::Hours(hour) + TimeSpan::Seconds(minute * 60);
    // At exactly the target time the next day is chosen, so a new schedule never completes at
    // once.
    return now < target ? target : target + TimeSpan::Days(1);
}

}  // namespace

ScheduleTimer::Pointer ScheduleTimer::Run(int hour, int minute) {
    return RunUntil(NextAt(hour, minute, DateTimeUtils::UtcNowSync()));
}
ScheduleTimer::Pointer ScheduleTimer::RunLocal(int hour, int minute) {
    // The day is chosen by the local clock and only then converted, as the local date may differ
    // from the UTC one.
    return RunUntil(DateTimeUtils::ToUniversal(NextAt(hour, minute, DateTimeUtils::NowSync())));
}

ScheduleTimer::Pointer ScheduleTimer::RunUntil(DateTime target) {
    targetTime = target;
    startTime = DateTimeUtils::UtcNowSync();
    totalTime = target - startTime;
    // Callbacks kept from an earlier run get their last call here, because Begin clears them if
    // this timer is still held under its key.
    onUpdate(*this);
    return Begin();
}

// Days that passed while the device slept count as one.
bool ScheduleTimer::ContinueAfterComplete() {
    // Moves on by at least one day, then until the target lies ahead. With a target of 18:00 on
    // the 15th and a clock at 12:00 on the 20th, the new span runs from 18:00 on the 19th to 18:00
    // on the 20th.
    do {
        startTime = targetTime;
        targetTime = targetTime + TimeSpan::Days(1);
    } while (targetTime <= DateTimeUtils::UtcNowSync());
    // The first span runs from the call to the target and may be shorter than a day.
    totalTime = TimeSpan::Days(1);
    // Until the next step, AddUpdateEvent would otherwise take the timer for complete and not call
    // a new callback at once.
    percent = 0;
    return true;
}

}  // namespace Norvane
