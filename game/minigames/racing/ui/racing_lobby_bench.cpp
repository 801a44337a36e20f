#include <benchmark/benchmark.h>
#include "game/bench_game.h"
#include "game/minigames/racing/ui/ui_chicken_racing.h"

namespace game {
namespace {

// Fills and opens the loaded lobby with its four models. The budget is 8 ms.
void OpenRacingLobby(benchmark::State& state) {
    BenchGame game;
    BenchGame::LogInSamplePlayer();

    Ref<UIChickenRacing> lobby;
    WithScreen<UIChickenRacing>([&](UIChickenRacing& screen) { lobby = &screen; });
    StepFrames(1);
    for (auto _ : state) {
        lobby->Init();
        lobby->Open();
        StepFrame();  // delivers the models
        state.PauseTiming();
        lobby->CloseAtOnce();
        StepFrame();
        state.ResumeTiming();
    }
}
BENCHMARK(OpenRacingLobby)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace game
