#include <benchmark/benchmark.h>
#include <filesystem>
#include "game/ui/progression/achievements/lord_achievement.h"
#include "localserver/served.h"
#include "runtime/files/files.h"
#include "runtime/layouts/layout_reader.h"
#include "runtime/loop/main_loop.h"

namespace game {

namespace {

// Fills and lays out the hero badges, the longest list of the lord window.
void FillAchievementPage(benchmark::State& state) {
    LogWatch quiet;
    Clock::SetStepped(true);
    for (auto& name : ListFiles("content/tables"))
        GameTable::FillTable(std::filesystem::path(name).stem().string(), *ReadFile("content/tables/" + name));
    Engine::PrepareEngine();
    StepFrames(0.1);
    auto player = MakeShared<PlayerData>();
    FromJson(localserver::SamplePlayer(DateTimeUtils::UtcNowTimestampSync()), *player);
    player->Derive();
    Game::AssignPlayerData(player);
    auto& window = Instantiate(*ReadLayout("<ui_lord/>", "lord"));
    Ref<LordAchievement> page = window.GetInChildren<LordAchievement>();
    for (auto _ : state) {
        page->GetObject().SetActive(true);
        UpdateLayout();
        state.PauseTiming();
        page->Dispose();
        page->GetObject().SetActive(false);
        StepFrame();
        state.ResumeTiming();
    }
    ClearAll();
}
BENCHMARK(FillAchievementPage)->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace game
