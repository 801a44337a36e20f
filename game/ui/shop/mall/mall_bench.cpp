/*
 * Measures how long the mall screen takes to refresh and step one frame. The player, the products
 * and the opened screen are set up once before the loop, so their cost stays out of the result.
 */
#include <benchmark/benchmark.h>

#include "game/bench_game.h"
#include "game/ui/shop/mall/ui_mart.h"
#include "runtime/base/test_log.h"

namespace game {

namespace {

// Rebuilds a mall tab of 20 cards and lays it out. The budget is 8 ms, plus 0.1 ms per card.
void FillMallTab(benchmark::State& state) {
    BenchGame bench;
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
    // The screen arrives through a callback, so frames are stepped until mart is set; Open and
    // Refresh need it.
    WithScreen<UIMart>([&](UIMart& screen) { mart = &screen; });
    while (!mart) StepFrame();
    mart->Open();
    for (auto _ : state) {
        mart->Refresh();
        StepFrame();
    }
}
BENCHMARK(FillMallTab)->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace game
