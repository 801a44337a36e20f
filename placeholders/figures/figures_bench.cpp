#include "placeholders/figures/figure.h"

#include "placeholders/figures/portraits.h"
#include "runtime/draw/device.h"
#include "runtime/draw/painter.h"
#include "runtime/draw/texture.h"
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

// One image of a hero that idles on the home screen.
void RenderLivePortrait(benchmark::State& state) {
    StartDrawing();
    auto portrait = MakePortrait(RandomHero("bench"), PortraitKind::Illustration);
    Texture pixel(1, 1);
    Painter painter({1280, 720}, 2.f / 3);
    Clock::SetStepped(true);
    for (auto _ : state) {
        Clock::NextFrame(1. / 30);
        painter.Begin({1, 1}, 2.f / 3);
        portrait->Paint(painter, {-450, -500, 900, 1000}, {});
        painter.Draw({}, &pixel);
        pixel.Pixels();  // waits until it is rendered
    }
    ClearAll();
}
BENCHMARK(RenderLivePortrait)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime();

}  // namespace
}  // namespace rt::models
