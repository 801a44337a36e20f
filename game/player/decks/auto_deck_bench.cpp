#include "game/player/decks/auto_deck.h"

#include <benchmark/benchmark.h>

#include <filesystem>

#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/cards/player_card_inventory.h"
#include "game/player/records/player_data.h"
#include "game/player/stats/card_view_data.h"
#include "game/player/stats/player_buff_caculator.h"
#include "game/shell/game.h"
#include "game/tables/battle/quest_table.h"
#include "game/tables/game_table.h"
#include "runtime/base/json.h"
#include "runtime/files/files.h"

namespace game {
namespace {

// A player with 2,000 heroes, each with a weapon, and a good part of the academy.
const std::vector<Shared<PlayerCardData>>& Cards() {
    for (auto& name : ListFiles("content/tables"))
        GameTable::FillTable(std::filesystem::path(name).stem().string(), *ReadFile("content/tables/" + name));
    std::string cards, items;
    for (int i = 0; i < 2000; ++i) {
        auto comma = i ? ", " : "";
        cards += Format(R"({0}{{"uid": "c{1}", "cardId": {2}, "amount": 1, "equipments": ["w{1}"]}})", comma, i,
                        1101 + i % 8 * 100 + i % 11);
        items += Format(R"({0}{{"uid": "w{1}", "itemId": 22041, "amount": 1, "talentList": [{{"groupId": 1, "groupLv": 3}}]}})",
                        comma, i);
    }
    auto player = MakeShared<PlayerData>();
    FromJson(
        Format(R"({{"stats": {{"level": 30}}, "record": {{"skinList": [1101]}}, "skillTreeMap": {{"11": 10, "12": 10, "21": 9}},
        "cards": {{"cardList": [{0}]}}, "items": {{"itemList": [{1}]}}}})",
               cards, items),
        *player);
    player->OnParsed();
    Game::AssignPlayerData(player);
    PlayerBuffCaculator::Instance().StartCalculate();
    return player->cards->cardList;
}

void FinalStatsOfAllCards(benchmark::State& state) {
    auto& cards = Cards();
    for (auto _ : state)
        for (auto& card : cards) benchmark::DoNotOptimize(FinalStats(30, card->UnitData(), card->GetEquipmentData(), card->plus));
}
BENCHMARK(FinalStatsOfAllCards)->Unit(benchmark::kMillisecond);

void HeroDataOfAllCards(benchmark::State& state) {
    auto& cards = Cards();
    for (auto _ : state)
        for (auto& card : cards) benchmark::DoNotOptimize(HeroData(*card));
}
BENCHMARK(HeroDataOfAllCards)->Unit(benchmark::kMillisecond);

void AutoDeckFromAllCards(benchmark::State& state) {
    Cards();
    PlayerDeckData deck;
    deck.id = "801";
    deck.AfterRead();
    for (auto _ : state) benchmark::DoNotOptimize(GeneralAutoDeck().GetAutoDeck(QuestData(), deck));
}
BENCHMARK(AutoDeckFromAllCards)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace game
