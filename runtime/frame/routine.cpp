#include "runtime/frame/routine.h"

#include "runtime/base/log.h"
#include "runtime/frame/clock.h"
#include "runtime/object/object.h"

#include <algorithm>
#include <memory>

namespace rt {

struct RoutineRun : Entity {
    Routine routine;
    Ref<Entity> owner;
    const Entity* ownerAddress;  // tells kinds apart, also after its end
    Ref<Component> component;    // the owner again, if it has an object
    std::string name;
    Tie tie;
    Wait* waiting = nullptr;
    Ref<RoutineRun> parent;  // waits for this one
    std::uint64_t steppedIn = 0;
    bool onStack = false, stopped = false, done = false, paused = false, queued = false;

    RoutineRun(Routine routine, Entity* owner, Component* component, std::string name, Tie tie)
        : routine(std::move(routine)), owner(owner), ownerAddress(owner), component(component), name(std::move(name)), tie(tie) {}

    bool Over() const { return stopped || done; }
    bool Is(const Entity* of, std::string_view kind) const { return !Over() && ownerAddress == of && name == kind; }
    bool Resting() const { return paused || (tie == Tie::PauseInactive && component && !component->GetObject().IsActive()); }
    // Whether it has been stopped, by whatever it is tied to as well.
    bool Gone() {
        if (tie != Tie::None && !owner) stopped = true;
        if (tie == Tie::Active && component && !component->GetObject().IsActive()) stopped = true;
        return stopped;
    }
    void Step() {
        steppedIn = Clock::Frame();
        if (onStack || done || Gone()) return;
        if (Resting()) {
            if (waiting) waiting->Postpone();
            return;
        }
        if (waiting) {
            if (!waiting->Ready() || Gone()) return;
            waiting = nullptr;
        }
        onStack = true;
        routine.handle.resume();
        onStack = false;
        done = routine.handle.done();
        if (done && parent) parent->Step();
    }
};

namespace {

constexpr double tolerance = 1e-6;  // a second of 60 frames is not 61 because their sum is not exact

std::vector<std::unique_ptr<RoutineRun>> runs;
int stepping = 0;

RoutineHandle Start(Entity* owner, Component* component, std::string name, Again again, Tie tie, Routine routine) {
    bool wait = false;
    if (!name.empty() && again != Again::SideBySide)
        for (std::size_t i = 0, n = runs.size(); i < n; ++i)
            if (runs[i]->Is(owner, name)) {
                if (again == Again::Refuse) return {};
                if (again == Again::Replace) runs[i]->stopped = true;
                if (again == Again::Queue) wait = true;
            }
    auto* run = runs.emplace_back(std::make_unique<RoutineRun>(std::move(routine), owner, component, std::move(name), tie)).get();
    run->routine.handle.promise().run = run;
    run->queued = wait;
    RoutineHandle handle(run);
    if (!wait) run->Step();
    return handle;
}

bool MayBegin(std::size_t i) {
    for (std::size_t k = 0; k < i; ++k)
        if (runs[k]->Is(runs[i]->ownerAddress, runs[i]->name)) return false;
    return true;
}

}  // namespace

void Routine::promise_type::unhandled_exception() {
    try {
        throw;
    } catch (const std::exception& e) { LogError("routine " + (run ? run->name : std::string()) + ": " + e.what()); }
}

RoutineHandle StartRoutine(Component* owner, std::string name, Again again, Tie tie, Routine routine) {
    return Start(owner, owner, std::move(name), again, tie, std::move(routine));
}

RoutineHandle StartRoutine(Entity* owner, std::string name, Again again, Tie tie, Routine routine) {
    return Start(owner, dynamic_cast<Component*>(owner), std::move(name), again, tie, std::move(routine));
}

void StepRoutines() {
    ++stepping;
    bool ended = false;
    for (std::size_t i = 0, n = runs.size(); i < n; ++i) {  // those that start meanwhile have had their first step
        auto& run = *runs[i];
        if (run.queued) {
            if (!run.Gone() && !MayBegin(i)) continue;
            run.queued = false;
        }
        // One that was started earlier in this frame goes on in the next.
        if (run.steppedIn != Clock::Frame()) run.Step();
        ended |= run.Over();
    }
    if (--stepping || !ended) return;
    // Frames are freed here alone: the code that stopped a routine may have been called by it. What they hold may start others.
    std::vector<std::unique_ptr<RoutineRun>> over;
    for (auto& run : runs)
        if (run->Over() && !run->onStack) over.push_back(std::move(run));
    std::erase(runs, nullptr);
}

void ClearRoutines() {
    for (auto& run : runs) run->stopped = true;
    auto over = std::move(runs);
    runs.clear();
}

int CountRoutines() {
    return int(std::ranges::count_if(runs, [](auto& run) { return !run->Over(); }));
}

void StopRoutines(const Entity* owner) {
    for (auto& run : runs)
        if (run->ownerAddress == owner) run->stopped = true;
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
bool RoutineHandle::Alive() const { return run && !run->Over(); }
bool RoutineHandle::Paused() const { return run && run->paused; }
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
    if (run.Gone()) return true;
    bool ready = Begin(run);
    if (run.Gone()) return true;
    if (ready) return false;
    run.waiting = this;
    return true;
}

Seconds::Seconds(double seconds) : end(Clock::Game() + seconds) {}
bool Seconds::Ready() { return Clock::Game() >= end - tolerance; }
void Seconds::Postpone() { end += Clock::Delta(); }
RealSeconds::RealSeconds(double seconds) : end(Clock::Real() + seconds) {}
bool RealSeconds::Ready() { return Clock::Real() >= end - tolerance; }
void RealSeconds::Postpone() { end += Clock::RealDelta(); }

bool AwaitRoutine::Begin(RoutineRun& waiting) {
    child = Start(waiting.owner.get(), waiting.component.get(), "", Again::SideBySide, waiting.tie, std::move(routine));
    if (!child.Alive()) return true;
    child.run->parent = &waiting;
    return false;
}

}  // namespace rt
