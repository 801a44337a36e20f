#include <benchmark/benchmark.h>
#include <filesystem>
#include "game/ui/common/widgets.h"
#include "runtime/files/files.h"
#include "runtime/layouts/layout_reader.h"
#include "runtime/loop/main_loop.h"

namespace game {

namespace {

// Copies a widget into a grid 100 times, fills each copy and lays the grid out. The budget is 0.1 ms per copy.
template <class Widget, class Fill> void FillGrid(benchmark::State& state, const char* part, Fill fill) {
    constexpr int entries = 100;
    LogWatch quiet;
    Clock::SetStepped(true);
    for (auto& name : ListFiles("content/tables"))
        GameTable::FillTable(std::filesystem::path(name).stem().string(), *ReadFile("content/tables/" + name));
    Engine::PrepareEngine();
    StepFrames(0.1);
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
    ClearAll();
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
