// Coroutines for work that spans several frames.
#pragma once
#include <coroutine>
#include <string>
#include <vector>
#include "runtime/base/action.h"
#include "runtime/forward.h"
#include "runtime/object/component.h"

namespace rt {

// Lazy: it runs only once started or awaited. Pass parameters by value, and never use a capturing lambda as a coroutine.
class [[nodiscard]] Routine {
public:
    struct promise_type {
        RoutineRun* run = nullptr;
        Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception();
    };
    using Handle = std::coroutine_handle<promise_type>;
    explicit Routine(Handle h) : handle(h) {}
    Routine(Routine&& o) noexcept : handle(std::exchange(o.handle, {})) {}
    Routine& operator=(Routine&& o) noexcept {
        std::swap(handle, o.handle);
        return *this;
    }
    ~Routine() {
        if (handle) handle.destroy();
    }
    Handle handle;
};

// What to do if a routine with the same owner and name is already running.
enum class IfRunning { Parallel, Refuse, Replace, Queue };
// What limits a routine's lifetime: nothing, its owner's lifetime, or its owner's object being active.
enum class StopWhen { Never, Destroyed, Inactive, DestroyedPauseInactive };

// Calls on an empty handle do nothing.
class RoutineHandle {
public:
    RoutineHandle() = default;
    explicit RoutineHandle(RoutineRun* run);
    bool Alive() const;
    void Stop();
    void Pause();
    void Resume();
    friend bool operator==(const RoutineHandle&, const RoutineHandle&) = default;

private:
    Ref<RoutineRun> run;
};

// The first step runs inside the call, the next one in the following frame.
RoutineHandle StartRoutine(Component* owner, std::string name, IfRunning ifRunning, StopWhen stopWhen, Routine routine);
// For owners that are not components; only StopWhen::Destroyed and StopWhen::Never apply.
RoutineHandle StartRoutine(Entity* owner, std::string name, IfRunning ifRunning, StopWhen stopWhen, Routine routine);
inline RoutineHandle StartRoutine(std::nullptr_t, std::string name, IfRunning ifRunning, Routine routine) {
    return StartRoutine(static_cast<Entity*>(nullptr), std::move(name), ifRunning, StopWhen::Never, std::move(routine));
}
void StopRoutines(const Entity* owner);
void StopRoutines(const Entity* owner, std::string_view name);
RoutineHandle FindRoutine(const Entity* owner, std::string_view name);

// Called once per frame.
void StepRoutines();
void ClearRoutines();
int CountRoutines();

// The base class of awaitables. It lives in the awaiting coroutine's frame.
class Wait {
public:
    Wait(const Wait&) = delete;
    bool await_ready() const { return false; }
    bool await_suspend(Routine::Handle waiting);
    void await_resume() const {}

protected:
    friend struct RoutineRun;
    Wait() = default;
    ~Wait() = default;
    virtual bool Begin(RoutineRun&) { return Ready(); }  // true if there is no need to suspend
    virtual bool Ready() = 0;                            // polled once per frame
    virtual void Postpone() {}                           // called instead of Ready while the routine is paused
};

class [[nodiscard]] NextFrame final : public Wait {
    bool Begin(RoutineRun&) override { return false; }
    bool Ready() override { return true; }
};
class [[nodiscard]] Seconds final : public Wait {
public:
    explicit Seconds(double seconds);  // scaled game time

private:
    bool Ready() override;
    void Postpone() override;
    double end;
};
class [[nodiscard]] RealSeconds final : public Wait {
public:
    explicit RealSeconds(double seconds);

private:
    bool Ready() override;
    void Postpone() override;
    double end;
};
template <class F> class [[nodiscard]] Until final : public Wait {
public:
    explicit Until(F condition) : condition(std::move(condition)) {}

private:
    bool Ready() override { return condition(); }
    F condition;
};
class [[nodiscard]] Forever final : public Wait {
    bool Ready() override { return false; }
};
// After a call that may have stopped this routine, co_await CancellationPoint(): it does not resume a stopped routine.
class [[nodiscard]] CancellationPoint final : public Wait {
    bool Ready() override { return true; }
};
// Installs an error handler. If this routine or one that it awaits throws, they all stop and the handler runs. Without a
// handler an exception ends only the routine that threw, and its parent continues.
class [[nodiscard]] OnError final : public Wait {
public:
    explicit OnError(Action<> handler) : handler(std::move(handler)) {}

private:
    bool Begin(RoutineRun& waiting) override;
    bool Ready() override { return true; }
    Action<> handler;
};

class [[nodiscard]] Ended final : public Wait {
public:
    explicit Ended(RoutineHandle other) : other(std::move(other)) {}

private:
    bool Ready() override { return !other.Alive(); }
    RoutineHandle other;
};
// Awaits a child routine. Stopping the parent leaves the child running.
class [[nodiscard]] AwaitRoutine final : public Wait {
public:
    explicit AwaitRoutine(Routine routine) : routine(std::move(routine)) {}

private:
    bool Begin(RoutineRun& waiting) override;
    bool Ready() override { return !child.Alive(); }
    Routine routine;
    RoutineHandle child;
};
inline AwaitRoutine operator co_await(Routine&& routine) { return AwaitRoutine(std::move(routine)); }

}  // namespace rt
