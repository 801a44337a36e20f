// A full login: 2,000 cards and 1,000 items are decoded, installed and summed up. It must stay under 20 ms.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "framework/core/engine.h"
#include "framework/core/time/date_time_utils.h"
#include "game/player/records/belongings/player_item_inventory.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/cards/player_card_inventory.h"
#include "game/player/records/player_data.h"
#include "game/server/server_api.h"
#include "game/shell/game.h"
#include "game/tables/game_table.h"
#include "localserver/json.h"
#include "localserver/served.h"
#include "runtime/base/json.h"
#include "runtime/base/log.h"
#include "runtime/files/files.h"
#include "runtime/frame/clock.h"
#include "runtime/loop/main_loop.h"

namespace game {
namespace {

using localserver::Json;

// Grows the sample player's lists by repeating their entries. The original entries keep their
// uids, so MergeIntoLogin can still look up ids such as h11.
std::string LargePlayer() {
    auto player = Json::Read(localserver::SamplePlayer(DateTimeUtils::UtcNowTimestampSync()));
    auto fill = [](Json& list, std::size_t size) {
        // Taken before the list grows, so that only original entries are repeated. It must not be
        // empty, because its size is the divisor below.
        auto sample = list.All();
        for (std::size_t i = sample.size(); i < size; ++i) {
            auto copy = sample[i % sample.size()];
            // The index makes each uid distinct: in a list of 3 that starts with h11, the first
            // copy is h11_3.
            copy["uid"] = copy["uid"].String() + "_" + std::to_string(i);
            list.Add(copy);
        }
    };
    fill(player["cards"]["cardList"], 2000);
    fill(player["items"]["itemList"], 1000);
    return player.Text();
}

void Prepare() {
    Clock::SetStepped(true);
    // A table is named after its file without the extension, so a file cards.json would fill the
    // table cards.
    for (auto& name : ListFiles("content/tables"))
        GameTable::FillTable(std::filesystem::path(name).stem().string(), *ReadFile("content/tables/" + name));
    Engine::PrepareEngine();
    StepFrames(0.1);
    Game::InitServerData();
}

// The argument sets how far each pass goes: 0 only decodes, 1 also runs OnParsed, and 2 also
// installs the player. The difference between two results is the cost of the added step.
void Login(benchmark::State& state) {
    LogWatch quiet;
    Prepare();
    // Built outside the loop, so that generating the text is not timed.
    auto text = LargePlayer();
    for (auto _ : state) {
        // Each pass needs a new player, because OnParsed may run only once on a record.
        auto player = MakeShared<PlayerData>();
        FromJson(text, *player);
        if (state.range(0) > 0) player->OnParsed();
        if (state.range(0) > 1) Game::UpdatePlayerData(player);
        // Keeps the captured log from growing from pass to pass.
        quiet.lines.clear();
    }
    // The benchmarks share one process, so the installed player and the prepared state are cleared
    // for the next one.
    Game::ClearData();
    ClearAll();
}
BENCHMARK(Login)->ArgName("decoded_derived_installed")->DenseRange(0, 2)->Unit(benchmark::kMillisecond);

// A typical response including red dots: a hero, its weapon, a second card and five stacks. Budget: 0.2 ms.
void MergeIntoLogin(benchmark::State& state) {
    LogWatch quiet;
    Prepare();
    auto player = MakeShared<PlayerData>();
    FromJson(LargePlayer(), *player);
    player->OnParsed();
    Game::UpdatePlayerData(player);
    auto& cards = player->cards->cardList;
    // Index 1500 relies on the 2,000 cards that LargePlayer creates.
    std::vector changedCards{player->cards->Find("h11"), cards[1500]};
    std::vector changedItems{player->items->Find("w1")};
    for (auto uid : {"101", "108", "s4011", "s4012", "s10001"}) changedItems.push_back(player->items->Find(uid));
    for (auto _ : state) {
        // The changed entries come from the player's own lists, so each pass updates existing
        // entries and the lists should not grow.
        player->items->UpdateItems(changedItems);
        player->cards->UpdateCards(changedCards);
        ServerAPI::UpdateCommonPromptNode();
        quiet.lines.clear();
    }
    Game::ClearData();
    ClearAll();
}
// Reported in microseconds, so the budget of 0.2 ms reads as 200.
BENCHMARK(MergeIntoLogin)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace game
