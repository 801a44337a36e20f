#include <benchmark/benchmark.h>
#include <filesystem>
#include "game/maps/world/ui_world.h"
#include "localserver/served.h"
#include "runtime/files/files.h"
#include "runtime/loop/main_loop.h"

namespace game {

namespace {

// Opens the loaded chapter list with all its entries. The budget is 8 ms.
void OpenChapterList(benchmark::State& state) {
    LogWatch quiet;
    Clock::SetStepped(true);
    for (auto& name : ListFiles("content/tables"))
        GameTable::FillTable(std::filesystem::path(name).stem().string(), *ReadFile("content/tables/" + name));
    Engine::PrepareEngine();
    StepFrames(0.1);
    Game::InitServerData();
    auto player = MakeShared<PlayerData>();
    FromJson(localserver::SamplePlayer(DateTimeUtils::UtcNowTimestampSync()), *player);
    player->Derive();
    Game::UpdatePlayerData(player);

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
    ClearAll();
}
BENCHMARK(OpenChapterList)->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace game
