/*
 * Measures the card and item inventories with a large player built from the real tables. OldPlayer
 * fills the tables, prepares the engine, creates the records and assigns them to the game before
 * timing starts. One benchmark merges a small response and also counts allocations; the other
 * rebuilds both inventories and recomputes the power of every card.
 */
#include "runtime/base/allocations.h"

#include <benchmark/benchmark.h>

#include <filesystem>
#include "framework/core/engine.h"
#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/belongings/player_item_inventory.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/cards/player_card_inventory.h"
#include "game/player/records/player_data.h"
#include "game/player/records/player_stats.h"
#include "game/shell/game.h"
#include "game/tables/battle/battle_unit_table.h"
#include "game/tables/game_table.h"
#include "game/tables/growth/item_table.h"
#include "runtime/base/log.h"
#include "runtime/files/files.h"
#include "runtime/frame/clock.h"
#include "runtime/loop/main_loop.h"

namespace game {
namespace {

// A long-time player: 2,000 cards and 1,000 items, more than half of them weapons.
struct OldPlayer {
    OldPlayer() {
        Clock::SetStepped(true);
        // The path is relative, so the benchmark must run from the directory that contains
        // content/tables. Each file name without its extension is the table name.
        for (auto& name : ListFiles("content/tables"))
            GameTable::FillTable(std::filesystem::path(name).stem().string(), *ReadFile("content/tables/" + name));
        Engine::PrepareEngine();
        StepFrames(0.1);
        auto player = MakeShared<PlayerData>();
        player->stats = MakeShared<PlayerStats>();
        player->stats->level = 30;
        player->cards = MakeShared<PlayerCardInventory>();
        player->items = MakeShared<PlayerItemInventory>();
        auto& units = GameTable::BattleUnit->DataMap;
        // The remainder walks through the unit rows again and again, so many cards share an id.
        // The table must not be empty.
        for (int i = 0; i < 2000; ++i) player->cards->cardList.push_back(Card(i, (units.begin() + i % units.size())->first));
        std::vector<int> goods, weapons;
        // Both lists need at least one id, because their sizes are divisors below.
        for (auto& [id, item] : GameTable::Item->DataMap) (item->IsWeapon() ? weapons : goods).push_back(id);
        for (int i = 0; i < 1000; ++i)
            player->items->itemList.push_back(Item(i, i < 600 ? weapons[i % weapons.size()] : goods[i % goods.size()]));
        // Builds the maps by uid that the Find calls in the benchmarks rely on.
        player->OnParsed();
        Game::AssignPlayerData(player);
    }
    ~OldPlayer() { ClearAll(); }

    static Shared<PlayerCardData> Card(int number, int unit) {
        auto card =
            MakeShared<PlayerCardData>(PlayerCardData{.uid = "card-" + std::to_string(number), .cardId = unit, .amount = 1});
        // Cards 0 to 499 wear the item of the same number. Items 0 to 599 are weapons, so each of
        // these cards has a real one.
        if (number < 500) card->equipments = {"item-" + std::to_string(number)};
        return card;
    }
    static Shared<PlayerItemData> Item(int number, int id) {
        return MakeShared<PlayerItemData>(PlayerItemData{.uid = "item-" + std::to_string(number), .itemId = id, .amount = 5});
    }
    LogWatch quiet;
};

// A hero upgrade response: two cards, a weapon and five stacks.
void MergeResponse(benchmark::State& state) {
    OldPlayer player;
    auto& data = *Game::PlayerData();
    // Card 300 wears item 300, which is updated too, while card 1500 has no weapon.
    std::vector<Shared<PlayerCardData>> cards{data.cards->Find("card-300"), data.cards->Find("card-1500")};
    std::vector<Shared<PlayerItemData>> items{data.items->Find("item-300")};
    // Numbers from 600 on are not weapons, so these five are ordinary items.
    for (int i = 700; i < 705; ++i) items.push_back(data.items->Find("item-" + std::to_string(i)));
    // Taken after the setup, so that building the player does not count.
    auto before = allocations;
    for (auto _ : state) {
        // The records replace themselves, so the inventory keeps its size and every iteration does
        // the same kind of work.
        data.items->UpdateItems(items);
        data.cards->UpdateCards(cards);
    }
    state.counters["allocations"] = double(allocations - before) / double(state.iterations());
}
BENCHMARK(MergeResponse)->Unit(benchmark::kMicrosecond);

void ParseAndSumUp(benchmark::State& state) {
    OldPlayer player;
    auto& data = *Game::PlayerData();
    for (auto _ : state) {
        // OnParsed clears its indexes first and can therefore be repeated on the same cards. From
        // the second round on, the list is already sorted.
        data.cards->OnParsed();
        data.items->OnParsed();
        for (auto& card : data.cards->cardList) card->CalculateCombatPower();
    }
}
BENCHMARK(ParseAndSumUp)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace game
