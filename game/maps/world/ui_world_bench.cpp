#include <benchmark/benchmark.h>
#include "game/bench_game.h"
#include "game/maps/world/ui_world.h"

namespace game {

namespace {

// Opens the loaded chapter list with all its entries. The budget is 8 ms.
void OpenChapterList(benchmark::State& state) {
    BenchGame game;
    BenchGame::LogInSamplePlayer();

    Ref<UIWorld> list;
    WithScreen<UIWorld>([&](UIWorld& screen) { list = &screen; });
    StepFrames(1);
    for (auto _ : state) {
        list->Open();
        UpdateLayout();
        state.PauseTiming();
        list->CloseAtOnce();
        StepFrame();
        state.ResumeTiming();
    }
}
BENCHMARK(OpenChapterList)->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace game
