/*
 * Times a won battle's result screen from instantiating it to the end of its layout pass. The
 * player, the result and the parsed layout are prepared once before the loop, so their cost stays
 * out of the figure. Each iteration then builds a fresh copy and tears it down with the clock
 * paused.
 */
#include <benchmark/benchmark.h>
#include "game/battle/records/battle_result_data.h"
#include "game/battle/ui/result/ui_battle_result.h"
#include "game/bench_game.h"
#include "runtime/layouts/layout_reader.h"

namespace game {

namespace {

// Copies the result screen, fills it with a victory and opens it. The budget is 8 ms.
void OpenBattleResult(benchmark::State& state) {
    BenchGame bench;
    bench.LogInSamplePlayer();
    auto result = MakeShared<BattleResultData>();
    // Tower matches none of the star boss, war and challenge predicates of the screen.
    result->QuestId = GameTable::Quest->GetByType(EQuestType::Tower).at(0)->Index;
    result->Status = BattleResultData::Won;
    result->ResultStars = {true, true, true};
    result->ItemRewards = {{101, 5000}, {102, 30}, {108, 10}, {1002, 3}, {22031, 1}};
    result->ComputeDerivedFields();
    auto sample = ReadLayout("<ui_battle_result/>", "sample");
    for (auto _ : state) {
        auto& screen = *Instantiate(*sample, &Game::UIManager().RootTransform().GetObject()).Get<UIBattleResult>();
        screen.Init(result, false);
        screen.Open();
        // Runs inside the timed part so that the layout work caused by opening is counted too.
        UpdateLayout();
        state.PauseTiming();
        screen.CloseAtOnce();
        screen.GetObject().Destroy();
        // Lets a frame pass between destroying this copy and building the next, still outside the
        // measured time.
        StepFrame();
        state.ResumeTiming();
    }
}
BENCHMARK(OpenBattleResult)->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace game
