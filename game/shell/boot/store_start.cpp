/*
 * Collects the shop's product ids and initializes the store with them in a routine run on the game
 * instance, which waits for each result before it decides on another attempt.
 */
#include "game/shell/boot/store_start.h"

#include "game/player/records/server_general_data.h"
#include "game/server/records/mall_data.h"
#include "game/shell/boot/await_callback.h"
#include "game/shell/game.h"
#include "runtime/base/log.h"

#include <algorithm>

namespace game {
namespace {

constexpr int maxAttempts = 5;

// Keeps the shop's order and drops empty and repeated ids: "a", "", "b", "a" gives "a", "b".
std::vector<std::string> ProductIds() {
    std::vector<std::string> ids;
    for (auto& product : Game::ServerGeneralData()->mallData)
        if (!product->productId.empty() && !std::ranges::count(ids, product->productId)) ids.push_back(product->productId);
    return ids;
}

Routine InitIAPManagerFlow() {
    LogInfo("InitIAPManagerFlow");
    auto ids = ProductIds();
    auto& store = Game::IAPManager();
    // The first attempt runs even if the store already reports itself initialized; attempts two to
    // five run only while it does not.
    for (int attempt = 1; attempt == 1 || (attempt <= maxAttempts && !store.IsInitialized()); ++attempt) {
        co_await AwaitCallback([&](Action<> done) {
            auto onInitialized = [=](InitializationResult result) {
                LogInfo(Format("StartWaitIAPManager: result={0}", result));
                done();
            };
            store.Initialize(ids, {Game::Instance(), onInitialized});
        });
        co_await Seconds(1);
    }
}

}  // namespace

void InitIAPManager() { StartRoutine(Game::Instance(), "store", IfRunning::Refuse, StopWhen::Destroyed, InitIAPManagerFlow()); }

}  // namespace game
