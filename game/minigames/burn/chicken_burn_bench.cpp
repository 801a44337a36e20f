/*
 * Measures how long one frame takes while 45 eggs lie in a heap between a floor and two walls, so
 * that the cost of many touching bodies shows.
 */
#include <benchmark/benchmark.h>
#include "game/bench_game.h"
#include "game/minigames/burn/egg_controller.h"
#include "runtime/layouts/layout_reader.h"

namespace game {

namespace {

// One frame with 45 eggs in a heap.
void StepEggHeap(benchmark::State& state) {
    BenchGame game;
    auto& coop = Instantiate(*ReadLayout(R"(<node><node at="center" y="-300" size="0"><BoxCollider2D size="2400 400"/></node>
        <node repeat="-800 800" at="center" x="$item" size="0"><BoxCollider2D size="400 2400"/></node></node>)",
                                         "coop"));
    auto sample = ReadLayout("<burn_egg/>", "egg");
    for (int i = 0; i < 45; ++i) {
        auto& egg = Instantiate(*sample, &coop);
        egg.Get<EggController>()->Init(EEggType::White, {}, {});
        // Nine columns and five rows. Adding i shifts each egg a little further right, so none
        // stands exactly above another and the stack topples into a heap.
        egg.GetTransform().SetLocalPosition({float(i % 9 * 125 - 520 + i), float(i / 9 * 130)});
    }
    // Lets the eggs fall before the timed loop begins.
    StepFrames(2);
    for (auto _ : state) StepFrame();
}
BENCHMARK(StepEggHeap)->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace game
