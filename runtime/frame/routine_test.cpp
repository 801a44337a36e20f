/*
 * Drives routines one frame at a time. The coroutines of a small component append to its trace,
 * and the tests step frames and compare the text gathered since the last look. The cases cover
 * timing, namesakes, ties to the owner, stopping from inside, failures and the fixed clock.
 */
#include "runtime/frame/routine.h"

#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/frame/clock.h"
#include "runtime/frame/fixed_step.h"
#include "runtime/loop/main_loop.h"
#include "runtime/object/object.h"

#include <gtest/gtest.h>

namespace rt {
namespace {

class Worker : public Component {
    COMPONENT(Worker, Component)
    FIELDS()

public:
    // Work("a", 2) writes "a0 " when it starts, and "a1 " and "a2 " in the next two frames.
    Routine Work(std::string name, int frames) {
        trace += name + "0 ";
        for (int i = 1; i <= frames; ++i) {
            co_await NextFrame();
            trace += name + std::to_string(i) + " ";
        }
    }
    Routine Outer() {
        co_await Work("in", 1);
        trace += "out ";
        co_await Seconds(0.5);
        trace += "later ";
        // Asked once when awaited and then once a frame, so it ends two frames after the wait
        // began.
        co_await Until([n = 0]() mutable { return ++n == 3; });
        trace += "end ";
    }
    Routine StopsItself() {
        co_await NextFrame();
        StopRoutines(this);
        // The stop only marks the routine, which runs on to this await and is not resumed from it.
        co_await CancellationPoint();
        trace += "never ";
    }
    Routine Throws() {
        co_await NextFrame();
        throw std::runtime_error("thrown");
    }
    Routine WaitsForNothing() {
        co_await NextFrame();
        // False at the first check. The second one follows the null reference, so the exception
        // comes from polling and not from the coroutine's body.
        co_await Until([n = 0]() mutable { return ++n == 2 && Ref<Worker>()->trace.empty(); });
    }
    std::string trace;
    std::string TakeTrace() { return std::exchange(trace, {}); }
};
REGISTER(Worker)

Routine WaitForever() { co_await Forever(); }

class RoutineTest : public testing::Test {
protected:
    Worker& worker = Object::Create("worker").AddComponent<Worker>();
};

TEST_F(RoutineTest, StepsOnceAFrame) {
    StartRoutine(&worker, "", IfRunning::Parallel, StopWhen::Destroyed, worker.Outer());
    EXPECT_EQ(worker.TakeTrace(), "in0 ");
    StepFrame();
    EXPECT_EQ(worker.TakeTrace(), "in1 out ");
    StepFrame(0.4);
    EXPECT_EQ(worker.TakeTrace(), "");
    StepFrame(0.2);
    // The first check of the Until falls into this frame, so its third comes two frames later.
    EXPECT_EQ(worker.TakeTrace(), "later ");
    StepFrame();
    EXPECT_EQ(worker.TakeTrace(), "");
    StepFrame();
    EXPECT_EQ(worker.TakeTrace(), "end ");
    EXPECT_EQ(CountRoutines(), 0);
}

TEST_F(RoutineTest, WhatHappensIfOneIsRunning) {
    struct {
        IfRunning ifRunning;
        const char* trace;
    } cases[] = {{IfRunning::Parallel, "a0 b0 a1 b1 a2 b2 "},
                 {IfRunning::Refuse, "a0 a1 a2 "},
                 {IfRunning::Replace, "a0 b0 b1 b2 "},
                 {IfRunning::Queue, "a0 a1 a2 b0 b1 b2 "}};
    for (auto& c : cases) {
        StartRoutine(&worker, "kind", IfRunning::Parallel, StopWhen::Destroyed, worker.Work("a", 2));
        StartRoutine(&worker, "kind", c.ifRunning, StopWhen::Destroyed, worker.Work("b", 2));
        // The queued b starts in the frame that ends a, because a comes first in the list. Four
        // frames do for the slowest case.
        for (int i = 0; i < 7; ++i) StepFrame();
        EXPECT_EQ(worker.TakeTrace(), c.trace);
    }
}

TEST_F(RoutineTest, EndsAccordingToItsTie) {
    struct {
        StopWhen stopWhen;
        // Whether it advances while the object is inactive, and whether it is alive once the
        // object is active again.
        bool hiddenRuns, comesBack;
    } cases[] = {
        {StopWhen::Destroyed, true, true}, {StopWhen::Inactive, false, false}, {StopWhen::DestroyedPauseInactive, false, true}};
    for (auto& c : cases) {
        auto handle = StartRoutine(&worker, "", IfRunning::Parallel, c.stopWhen, worker.Work("a", 9));
        worker.TakeTrace();
        worker.GetObject().SetActive(false);
        StepFrame();
        EXPECT_EQ(!worker.TakeTrace().empty(), c.hiddenRuns);
        worker.GetObject().SetActive(true);
        StepFrame();
        EXPECT_EQ(handle.Alive(), c.comesBack);
        handle.Stop();
        handle = StartRoutine(&worker, "", IfRunning::Parallel, c.stopWhen, WaitForever());
        // Hidden and shown with no frame between: the changed hide count alone ends the Inactive
        // case.
        worker.GetObject().SetActive(false);
        worker.GetObject().SetActive(true);
        EXPECT_EQ(handle.Alive(), c.comesBack);
    }
    auto handle = StartRoutine(&worker, "", IfRunning::Parallel, StopWhen::Destroyed, worker.Work("a", 9));
    worker.GetObject().Destroy();
    EXPECT_FALSE(handle.Alive());
}

TEST_F(RoutineTest, DistinguishesOwnersAtTheSameAddress) {
    // The optional reuses its storage, so both owners share an address, and Never keeps the first
    // routine running past its owner.
    std::optional<Entity> owner(std::in_place);
    StartRoutine(&*owner, "kind", IfRunning::Refuse, StopWhen::Never, WaitForever());
    EXPECT_FALSE(StartRoutine(&*owner, "kind", IfRunning::Refuse, StopWhen::Never, WaitForever()).Alive());
    owner.emplace();
    EXPECT_TRUE(StartRoutine(&*owner, "kind", IfRunning::Refuse, StopWhen::Never, WaitForever()).Alive());
}

TEST_F(RoutineTest, StoppedFromInside) {
    StartRoutine(&worker, "", IfRunning::Parallel, StopWhen::Destroyed, worker.StopsItself());
    StepFrames(0.1);
    EXPECT_EQ(worker.TakeTrace(), "");
    EXPECT_EQ(CountRoutines(), 0);
}

TEST_F(RoutineTest, ExceptionEndsOnlyItsRoutine) {
    LogWatch log;
    StartRoutine(&worker, "bad", IfRunning::Parallel, StopWhen::Never, worker.Throws());
    // This one fails while its condition is polled, the one above in its body. The good one must
    // run on past both.
    StartRoutine(&worker, "worse", IfRunning::Parallel, StopWhen::Never, worker.WaitsForNothing());
    StartRoutine(&worker, "good", IfRunning::Parallel, StopWhen::Never, worker.Work("a", 2));
    for (int i = 0; i < 3; ++i) StepFrame();
    EXPECT_EQ(worker.TakeTrace(), "a0 a1 a2 ");
    EXPECT_TRUE(log.Has("routine bad: thrown"));
    EXPECT_TRUE(log.Has("routine worse: a null or destroyed reference"));
    EXPECT_EQ(CountRoutines(), 0);
}

TEST_F(RoutineTest, FixedClockResumesOncePerFixedStep) {
    auto count = [](Worker* worker) -> Routine {
        for (;;) {
            co_await NextFixedStep();
            worker->trace += "f";
        }
    };
    StartRoutine(&worker, "", IfRunning::Parallel, StopWhen::Destroyed, count(&worker));
    StepFrame(0.01);
    EXPECT_EQ(worker.TakeTrace(), "");
    // With the 0.01 left over this makes 0.07, which holds three steps of 0.02.
    StepFrame(0.06);
    EXPECT_EQ(worker.TakeTrace(), "fff");
    Clock::SetScale(0);
    // At scale zero no game time passes, so no fixed step is due.
    StepFrame(1);
    EXPECT_EQ(worker.TakeTrace(), "");
}

Routine AwaitsAFailure(Worker* worker, bool handles) {
    if (handles) co_await OnError({worker, [worker] { worker->trace += "handled "; }});
    co_await worker->Throws();
    worker->trace += "continued ";
}

TEST_F(RoutineTest, AnErrorHandlerStopsTheAwaitingRoutine) {
    LogWatch log;
    for (bool handles : {true, false}) {
        // With a handler the failure marks child and parent as stopped; without one only the child
        // ends, and its end resumes the parent.
        StartRoutine(&worker, "", IfRunning::Parallel, StopWhen::Destroyed, AwaitsAFailure(&worker, handles));
        StepFrames(0.1);
        EXPECT_EQ(worker.TakeTrace(), handles ? "handled " : "continued ");
        EXPECT_EQ(CountRoutines(), 0);
    }
}

}  // namespace
}  // namespace rt
