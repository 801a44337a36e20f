/*
 * Measures how long the hero list takes to fill and lay out. It loads the tables, starts the
 * engine and assigns a sample player before it opens the screen; only Init and UpdateLayout run
 * inside the timed loop.
 */
#include <benchmark/benchmark.h>

#include <filesystem>

#include "game/ui/heroes/list/ui_hero.h"
#include "localserver/served.h"
#include "runtime/base/json.h"
#include "runtime/files/files.h"
#include "runtime/frame/clock.h"
#include "runtime/loop/main_loop.h"

namespace game {
namespace {

// Fills and lays out the list of the sample player. The budget is 8 ms, plus 0.1 ms per card.
void FillHeroList(benchmark::State& state) {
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
    OpenScreen<UIHero>();
    while (Game::UIManager().IsUiLoading()) StepFrame();
    // The reference cast throws if the last canvas is another screen, so nothing else gets timed
    // by mistake.
    auto& screen = dynamic_cast<UIHero&>(*Game::UIManager().GetLastUICanvas());
    for (auto _ : state) {
        screen.Init();
        UpdateLayout();
    }
    ClearAll();
}
BENCHMARK(FillHeroList)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace game
