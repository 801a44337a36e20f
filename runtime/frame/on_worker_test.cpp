/*
 * Checks on both kinds of clock where the work runs and that its exception reaches the awaiting
 * coroutine.
 */
#include "runtime/frame/on_worker.h"

#include <gtest/gtest.h>

#include <thread>

#include "runtime/loop/main_loop.h"

namespace rt {
namespace {

Routine Work(Shared<std::string> trace) {
    // The lambda compares the coroutine's thread with the one that runs it: equal on a stepped
    // clock, different otherwise.
    auto here = std::this_thread::get_id();
    *trace += co_await OnWorker([here] { return here == std::this_thread::get_id(); }) ? "here " : "beside ";
    try {
        co_await OnWorker([]() -> int { throw std::runtime_error("broken"); });
    } catch (const std::exception& e) { *trace += e.what(); }
}

TEST(OnWorkerTest, ReturnsResultOrRethrows) {
    for (bool stepped : {true, false}) {
        Clock::SetStepped(stepped);
        auto trace = MakeShared<std::string>();
        auto routine = StartRoutine(nullptr, "work", IfRunning::Parallel, Work(trace));
        while (routine.Alive()) StepFrame();
        EXPECT_EQ(*trace, stepped ? "here broken" : "beside broken");
    }
}

}  // namespace
}  // namespace rt
