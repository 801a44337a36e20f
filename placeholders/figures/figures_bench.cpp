#include "placeholders/figures/figure.h"

#include "runtime/frame/clock.h"
#include "runtime/loop/main_loop.h"
#include "runtime/motion/animator.h"

#include <benchmark/benchmark.h>

namespace rt::models {
namespace {

// Each figure changes its animation about once a second. "realTime" is the speed as a multiple of real time.
void HeadlessFigures(benchmark::State& state) {
    Clock::SetStepped(true);
    Appearance appearance = RandomHero("bench");
    auto figure = MakeFigure("bench", appearance, UnitMotions(appearance));
    std::vector<Animator*> animators;
    for (int i = 0; i < 51; ++i) animators.push_back(Instantiate(*figure).Get<Animator>());
    const AnimatorId triggers[] = {"move01", "battle", "win", "condition"};
    std::size_t frame = 0;
    for (auto _ : state) {
        animators[frame % animators.size()]->SetTrigger(triggers[frame % std::size(triggers)]);
        ++frame;
        StepFrame();
    }
    state.counters["realTime"] = {double(frame) / 60, benchmark::Counter::kIsRate};
    ClearAll();
}
BENCHMARK(HeadlessFigures);

}  // namespace
}  // namespace rt::models
