#include <benchmark/benchmark.h>
#include <filesystem>

#include "game/ui/shop/mall/ui_mart.h"
#include "runtime/base/test_log.h"
#include "runtime/files/files.h"
#include "runtime/loop/main_loop.h"

namespace game {

namespace {

// Rebuilds a mall tab of 20 cards and lays it out. The budget is 8 ms, plus 0.1 ms per card.
void FillMallTab(benchmark::State& state) {
    LogWatch quiet;
    Clock::SetStepped(true);
    for (auto& name : ListFiles("content/tables"))
        GameTable::FillTable(std::filesystem::path(name).stem().string(), *ReadFile("content/tables/" + name));
    Engine::PrepareEngine();
    StepFrames(0.1);
    Game::InitServerData();
    auto player = MakeShared<PlayerData>();
    FromJson(R"({"purchase":{},"items":{}})", *player);
    Game::AssignPlayerData(player);
    for (int id = 1; id <= 20; ++id)
        Game::ServerGeneralData()->mallData.push_back(
            MakeShared<MallData>(MallData{.id = id,
                                          .icon = "item_101",
                                          .priceType = 102,
                                          .onSale = true,
                                          .recommend = true,
                                          .saleConditionType = ESaleConditionType::None}));
    Ref<UIMart> mart;
    WithScreen<UIMart>([&](UIMart& screen) { mart = &screen; });
    while (!mart) StepFrame();
    mart->Open();
    for (auto _ : state) {
        mart->Refresh();
        StepFrame();
    }
    ClearAll();
}
BENCHMARK(FillMallTab)->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace game
