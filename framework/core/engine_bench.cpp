/*
 * Measures time and allocations for a frame with running timers and for one event sent to ten
 * listeners. Each benchmark first creates a Root, which starts the engine on test content, and
 * then repeats its step through Measure.
 */
#include "framework/core/engine.h"

#include <benchmark/benchmark.h>

#include "framework/core/event_manager.h"
#include "framework/core/time/timers.h"
#include "runtime/base/allocations.h"
#include "runtime/base/log.h"
#include "runtime/content/test_content.h"
#include "runtime/frame/clock.h"
#include "runtime/loop/main_loop.h"

namespace Norvane {
namespace {

struct Root {
    Root() {
        Clock::SetStepped(true);
        SetTestContent({{"DefaultRes/Engine.xml", R"(<object><Engine/></object>)"}});
        Engine::PrepareEngine();
        // Lets the engine's first frames pass before anything is measured.
        StepFrames(0.1);
    }
    ~Root() { ClearAll(); }
    // As a member it exists before the constructor's body and until after the destructor's, so it
    // covers both start-up and ClearAll.
    LogWatch quiet;
};

template <class F> void Measure(benchmark::State& state, F step) {
    auto before = allocations;
    for (auto _ : state) step();
    // An average: 500 allocations in 1000 iterations give 0.5.
    state.counters["allocations"] = double(allocations - before) / double(state.iterations());
}

void FrameWithTimers(benchmark::State& state) {
    Root root;
    // The very long run time keeps the timers from ending during the measurement.
    for (int i = 0; i < state.range(0); ++i) MakeShared<AppTimer>("timer", EUpdateFrequency::PerSecond, false)->Run(1e9f);
    Measure(state, [] { StepFrame(); });
}
BENCHMARK(FrameWithTimers)->Arg(0)->Arg(100)->Unit(benchmark::kMicrosecond);

struct Listener : Entity {
    // Argument 0 is read unchecked, so the event must carry an int, as the 1 sent below.
    void OnEvent(const EventArguments& arguments) { received += *arguments.Get<int>(0); }
    int received = 0;
};

void SendEventToTen(benchmark::State& state) {
    Root root;
    Listener listeners[10];
    for (auto& one : listeners)
        Engine::EventManager()->AddEventHandler(EEngineEvent::EscapeKeyInput, {&one, &Listener::OnEvent}, CacheMethod::Permanent);
    Measure(state, [] { Engine::EventManager()->SendEvent(EEngineEvent::EscapeKeyInput, 1); });
}
BENCHMARK(SendEventToTen);

}  // namespace
}  // namespace Norvane
