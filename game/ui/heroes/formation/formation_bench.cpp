#include <benchmark/benchmark.h>

#include <filesystem>

#include "game/ui/heroes/formation/ui_card_deck_editor.h"
#include "localserver/served.h"
#include "runtime/files/files.h"
#include "runtime/loop/main_loop.h"

namespace game {

namespace {

// Fills and lays out the deck editor for the sample player. The budget is 8 ms, plus 0.1 ms per card.
void FillDeckEditor(benchmark::State& state) {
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
    OpenScreen<UICardDeckEditor>();
    while (Game::UIManager().IsUiLoading()) StepFrame();
    auto& editor = dynamic_cast<UICardDeckEditor&>(*Game::UIManager().GetLastUICanvas());
    for (auto _ : state) {
        editor.Init("101", -1, {});
        UpdateLayout();
    }
    ClearAll();
}
BENCHMARK(FillDeckEditor)->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace game
