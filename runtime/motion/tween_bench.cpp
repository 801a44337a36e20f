/*
 * Measures the time of one frame while many tweens, waiting coroutines or both are alive, each on
 * an object of its own, with set-up and clean-up outside the timed loop.
 */
#include "runtime/frame/clock.h"
#include "runtime/loop/main_loop.h"
#include "runtime/motion/transform_tweens.h"
#include "runtime/object/object.h"

#include <benchmark/benchmark.h>

namespace rt {
namespace {

Routine WaitLong() { co_await Seconds(1e9); }

// Arguments: the number of running tweens and of waiting coroutines.
void RunningTweensAndRoutines(benchmark::State& state) {
    Clock::SetStepped(true);
    // A length of 1e9 seconds keeps every tween running, so no measured frame includes an ending.
    for (int i = 0; i < state.range(0); ++i)
        MoveLocal(&Object::Create("o").GetTransform(), {1, 2, 3}, 1e9).SetEase(Ease::OutQuad);
    for (int i = 0; i < state.range(1); ++i) {
        auto& t = Object::Create("o").GetTransform();
        StartRoutine(&t, "wait", IfRunning::Parallel, StopWhen::Inactive, WaitLong());
    }
    for (auto _ : state) StepFrame();
    ClearAll();
}
BENCHMARK(RunningTweensAndRoutines)->Args({10000, 0})->Args({0, 10000})->Args({10000, 10000})->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace rt
