/*
 * Steps coroutines across frames. Start wraps a coroutine in a run, puts it in a shared list and,
 * unless it is queued, executes its first part right away; an awaitable then registers itself with
 * the run, and later passes poll it and resume the coroutine once it is ready. Stopping sets a
 * flag or follows from the owner's state, and memory is normally released at the end of a frame
 * pass, since stopped code may still be on the call stack. The fixed-step pass works on the same
 * list.
 */
#include "runtime/frame/routine.h"

#include "runtime/base/log.h"
#include "runtime/frame/clock.h"
#include "runtime/frame/fixed_step.h"
#include "runtime/object/object.h"

#include <algorithm>
#include <memory>

namespace rt {

struct RoutineRun : Entity {
    Routine routine;
    Ref<Entity> owner;
    Ref<Component> component;  // the owner, if it is a component
    std::string name;
    StopWhen stopWhen;
    // Points into the coroutine's own frame. Step clears it before resuming, which destroys the
    // awaitable.
    Wait* waiting = nullptr;
    Ref<RoutineRun> parent;  // the routine that awaits this one
    Action<> onError;
    std::uint64_t steppedIn = 0;
    int timesHidden = -1;  // of the owner's object at the start
    bool onStack = false, stopped = false, done = false, paused = false, queued = false;
    std::uint64_t fixedStepDue = 0;  // the number of the fixed step that it waits for, or 0

    RoutineRun(Routine routine, Entity* owner, Component* component, std::string name, StopWhen stopWhen)
        : routine(std::move(routine)), owner(owner), component(component), name(std::move(name)), stopWhen(stopWhen) {
        // If the object is inactive now, -1 stays and differs from the hide count, so a routine
        // tied by Inactive counts as stopped before its first step.
        if (component && component->GetObject().IsActive()) timesHidden = component->GetObject().TimesHidden();
    }

    // Not by address: a new owner may reuse a destroyed one's memory.
    bool IsOwnedBy(const Ref<const Entity>& to) const { return owner.Same(to); }
    bool Is(const Ref<const Entity>& of, std::string_view kind) const { return !IsOver() && IsOwnedBy(of) && name == kind; }
    bool IsPaused() const {
        return paused || (stopWhen == StopWhen::DestroyedPauseInactive && component && !component->GetObject().IsActive());
    }
    // True if stopped explicitly or by its tie.
    bool IsStopped() const {
        // Comparing hide counts also catches an object that was hidden and shown again between two
        // steps.
        return stopped || (stopWhen != StopWhen::Never && !owner) ||
               (stopWhen == StopWhen::Inactive && component && component->GetObject().TimesHidden() != timesHidden);
    }
    bool IsOver() const { return done || IsStopped(); }
    // Logs the error. If this routine or an ancestor has a handler, stops all routines up to that one and runs it.
    void Fail(const std::exception& error) {
        LogError("routine " + name + ": " + error.what());
        auto* handling = this;
        while (handling && !handling->onError) handling = handling->parent.get();
        if (!handling || handling->IsStopped()) return;
        // All are marked before the handler runs, so it can start a routine of the same name and
        // owner without meeting the failed ones.
        for (auto* run = this; run != handling; run = run->parent.get()) run->stopped = true;
        handling->stopped = true;
        try {
            handling->onError();
        } catch (const std::exception& e) { LogHandlerError(e); }
    }
    bool Ready() {
        try {
            return waiting->Ready() && !IsStopped();
        } catch (const std::exception& e) {
            Fail(e);
            // Without a handler Fail stops nothing, and the failing condition would be polled
            // again in the next frame.
            stopped = true;
            return false;
        }
    }
    void Step() {
        steppedIn = Clock::Frame();
        if (onStack || IsOver()) return;
        if (IsPaused()) {
            if (waiting) waiting->Postpone();
            return;
        }
        if (waiting && !Ready()) return;
        waiting = nullptr;
        onStack = true;
        routine.handle.resume();
        onStack = false;
        done = routine.handle.done();
        // The parent goes on in the same frame instead of at its next poll. If the child ends in
        // its first step, the parent is still on the stack and this call returns at once;
        // AwaitRoutine::Begin then reports that no suspension is needed.
        if (done && parent) parent->Step();
    }
};

namespace {

constexpr double tolerance = 1e-6;  // so that 60 frames add up to one second despite rounding

std::vector<std::unique_ptr<RoutineRun>> runs;
int stepping = 0;
std::uint64_t fixedSteps = 0;
bool inFixedStep = false, anyFixedWait = false;

RoutineHandle Start(Entity* owner, Component* component, std::string name, IfRunning ifRunning, StopWhen stopWhen,
                    Routine routine, RoutineRun* parent = nullptr) {
    bool wait = false;
    if (!name.empty() && ifRunning != IfRunning::Parallel)
        for (std::size_t i = 0, n = runs.size(); i < n; ++i)
            if (runs[i]->Is(owner, name)) {
                if (ifRunning == IfRunning::Refuse) return {};
                if (ifRunning == IfRunning::Replace) runs[i]->stopped = true;
                if (ifRunning == IfRunning::Queue) wait = true;
            }
    // Held by pointer, because the promise and awaitables keep the run's address while the vector
    // grows.
    auto* run =
        runs.emplace_back(std::make_unique<RoutineRun>(std::move(routine), owner, component, std::move(name), stopWhen)).get();
    run->routine.handle.promise().run = run;
    run->queued = wait;
    run->parent = parent;
    RoutineHandle handle(run);
    if (!wait) run->Step();
    return handle;
}

// The list is in start order, so waiting for earlier namesakes, queued ones included, gives first
// come, first served: with a running and b and c queued, c also waits for b.
bool MayBegin(std::size_t i) {
    for (std::size_t k = 0; k < i; ++k)
        if (runs[k]->Is(runs[i]->owner, runs[i]->name)) return false;
    return true;
}

}  // namespace

// Rethrows to reach the exception object. Afterwards the coroutine goes to its final suspension,
// so Step finds it done and steps its parent.
void Routine::promise_type::unhandled_exception() {
    try {
        throw;
    } catch (const std::exception& e) { run->Fail(e); }
}

RoutineHandle StartRoutine(Component* owner, std::string name, IfRunning ifRunning, StopWhen stopWhen, Routine routine) {
    return Start(owner, owner, std::move(name), ifRunning, stopWhen, std::move(routine));
}

RoutineHandle StartRoutine(Entity* owner, std::string name, IfRunning ifRunning, StopWhen stopWhen, Routine routine) {
    return Start(owner, dynamic_cast<Component*>(owner), std::move(name), ifRunning, stopWhen, std::move(routine));
}

void StepRoutines() {
    ++stepping;
    bool ended = false;
    for (std::size_t i = 0, n = runs.size(); i < n; ++i) {  // routines started during the loop have had their first step
        auto& run = *runs[i];
        if (run.queued) {
            if (!run.IsOver() && !MayBegin(i)) continue;
            run.queued = false;
        }
        // A routine started earlier in this frame resumes in the next.
        if (run.steppedIn != Clock::Frame()) run.Step();
        ended |= run.IsOver();
    }
    if (--stepping || !ended) return;
    // Frames are freed only here: a routine may be stopped by code that it called. Their destructors may start new routines.
    std::vector<std::unique_ptr<RoutineRun>> over;
    for (auto& run : runs)
        if (run->IsOver() && !run->onStack) over.push_back(std::move(run));
    std::erase(runs, nullptr);
}

void StepFixedRoutines() {
    ++fixedSteps;
    // The flag spares the loop when nothing waits. It is rebuilt below from routines that still
    // wait, such as paused ones.
    if (!std::exchange(anyFixedWait, false)) return;
    ++stepping;
    inFixedStep = true;
    for (std::size_t i = 0; i < runs.size(); ++i) {
        if (runs[i]->fixedStepDue) runs[i]->Step();
        anyFixedWait |= runs[i]->fixedStepDue != 0;
    }
    inFixedStep = false;
    --stepping;
}

bool NextFixedStep::Begin(RoutineRun& run) {
    waiter = &run;
    // The step after the current one: awaited during step 5 it is due in 6, so a loop runs once
    // per step.
    run.fixedStepDue = fixedSteps + 1;
    anyFixedWait = true;
    return false;
}

bool NextFixedStep::Ready() {
    // The frame pass polls too, and must not resume it outside a fixed step.
    if (!inFixedStep || fixedSteps < waiter->fixedStepDue) return false;
    waiter->fixedStepDue = 0;
    return true;
}

void ClearRoutines() {
    for (auto& run : runs) run->stopped = true;
    auto over = std::move(runs);
    runs.clear();
}

int CountRoutines() {
    return int(std::ranges::count_if(runs, [](auto& run) { return !run->IsOver(); }));
}

void StopRoutines(const Entity* owner) {
    for (auto& run : runs)
        if (run->IsOwnedBy(owner)) run->stopped = true;
}

void StopRoutines(const Entity* owner, std::string_view name) {
    for (auto& run : runs)
        if (run->Is(owner, name)) run->stopped = true;
}

RoutineHandle FindRoutine(const Entity* owner, std::string_view name) {
    for (auto& run : runs)
        if (run->Is(owner, name)) return RoutineHandle(run.get());
    return {};
}

RoutineHandle::RoutineHandle(RoutineRun* run) : run(run) {}
bool RoutineHandle::Alive() const { return run && !run->IsOver(); }
void RoutineHandle::Stop() {
    if (run) run->stopped = true;
}
void RoutineHandle::Pause() {
    if (run) run->paused = true;
}
void RoutineHandle::Resume() {
    if (run) run->paused = false;
}

bool Wait::await_suspend(Routine::Handle waiting) {
    RoutineRun& run = *waiting.promise().run;
    // Suspending without registering leaves a stopped routine parked until it is freed. The check
    // repeats after Begin, which may run code that stops it.
    if (run.IsStopped()) return true;
    bool ready = Begin(run);
    if (run.IsStopped()) return true;
    if (ready) return false;
    run.waiting = this;
    return true;
}

Seconds::Seconds(double seconds) : end(Clock::Game() + seconds) {}
bool Seconds::Ready() { return Clock::Game() >= end - tolerance; }
// Shifts the end by the time that passed: with 0.5 s left before a paused frame of 0.1 s, 0.5 s
// are left after it.
void Seconds::Postpone() { end += Clock::Delta(); }
RealSeconds::RealSeconds(double seconds) : end(Clock::Real() + seconds) {}
bool RealSeconds::Ready() { return Clock::Real() >= end - tolerance; }
void RealSeconds::Postpone() { end += Clock::RealDelta(); }

bool AwaitRoutine::Begin(RoutineRun& waiting) {
    // The child has no name, so the rules for namesakes do not apply to it, and it inherits the
    // owner and the tie.
    child = Start(waiting.owner.get(), waiting.component.get(), "", IfRunning::Parallel, waiting.stopWhen, std::move(routine),
                  &waiting);
    return !child.Alive();
}

bool OnError::Begin(RoutineRun& waiting) {
    waiting.onError = std::move(handler);
    return true;
}

}  // namespace rt
