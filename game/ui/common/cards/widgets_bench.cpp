#include <benchmark/benchmark.h>
#include "game/bench_game.h"
#include "game/ui/common/widgets.h"
#include "runtime/layouts/layout_reader.h"

namespace game {

namespace {

// Copies a widget into a grid 100 times, fills each copy and lays the grid out. The budget is 0.1 ms per copy.
template <class Widget, class Fill> void FillGrid(benchmark::State& state, const char* part, Fill fill) {
    constexpr int entries = 100;
    BenchGame game;
    Ref<Widget> sample = Instantiate(*ReadLayout(part, "sample")).template Get<Widget>();
    auto& grid = Instantiate(*ReadLayout("<grid/>", "grid")).GetTransform();
    for (auto _ : state) {
        for (int i = 0; i < entries; ++i) fill(AddEntry(sample, grid));
        UpdateLayout();
        state.PauseTiming();
        ClearEntries(grid);
        StepFrame();
        state.ResumeTiming();
    }
    state.SetItemsProcessed(state.iterations() * entries);
}

void FillCardGrid(benchmark::State& state) {
    FillGrid<UICard>(state, "<unit_card/>", [](UICard& card) { card.Set(1110); });
}
BENCHMARK(FillCardGrid)->Unit(benchmark::kMillisecond);

void FillRewardGrid(benchmark::State& state) {
    FillGrid<ItemReward>(state, "<item_reward/>", [](ItemReward& slot) { slot.Init(22031, 1); });
}
BENCHMARK(FillRewardGrid)->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace game
