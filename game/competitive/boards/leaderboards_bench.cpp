#include <benchmark/benchmark.h>

#include "game/bench_game.h"
#include "game/competitive/boards/lord_leaderboards.h"

namespace game {

namespace {

// Fills and lays out a full board. The budget is 8 ms, plus 0.1 ms per row.
void FillLeaderboardScreen(benchmark::State& state) {
    BenchGame game;
    BenchGame::LogInSamplePlayer();
    auto& entries = Game::ServerGeneralData()->challengeLeaderboardData[EQuestType::Tower];
    for (int rank = 1; rank <= shownLeaderboardRows; ++rank) entries.push_back({.rank = rank, .name = "Rival", .campId = 1});
    OpenScreen<UIChallengeLeaderBoard>();
    while (Game::UIManager().IsUiLoading()) StepFrame();
    auto& board = dynamic_cast<UIChallengeLeaderBoard&>(*Game::UIManager().GetLastUICanvas());
    for (auto _ : state) {
        board.Init(EQuestType::Tower);
        StepFrame();
    }
}
BENCHMARK(FillLeaderboardScreen)->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace game
