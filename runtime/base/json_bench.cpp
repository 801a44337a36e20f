#include "runtime/base/json.h"

#include "runtime/base/type.h"

#include <benchmark/benchmark.h>

namespace rt {
namespace {

// Typical table rows: numbers and short strings, numbered groups, long strings.
struct BenchReward {
    int item = 0, amount = 0, weight = 0, level = 0;
    FIELDS(item, amount, weight, level)
};
struct BenchRow {
    bool enable = true;
    int id = 0, quest = 0, level = 0, rank = 0, price = 0, order = 0, group = 0, limit = 0;
    float rate = 0, bonus = 0;
    std::string name, icon, message;
    std::array<BenchReward, 6> rewards{};
    FIELDS(enable, id, quest, level, rank, price, order, group, limit, rate, bonus, name, icon, message, (rewards, "*_##"))
};
struct BenchText {
    int id = 0;
    std::string korean, english;
    FIELDS(id, korean, english)
};

struct BenchCard {
    std::string uid;
    int cardId = 0, level = 0, amount = 0;
    std::int64_t obtainTime = 0;
    std::vector<std::string> equipments;
    int outputAmount = 0;
    std::int64_t outputStartTime = 0, outputDeadline = 0;
    int upgradeCount = 0;
    Shared<std::array<bool, 5>> link;
    int skin = 0, plus = 0;
    FIELDS(uid, cardId, level, amount, obtainTime, equipments, outputAmount, outputStartTime, outputDeadline, upgradeCount, link,
           skin, plus)
};
struct BenchPlayer {
    std::string userId;
    std::int64_t created = 0;
    std::vector<Shared<BenchCard>> cards;
    OrderedMap<int, std::array<bool, 3>> questMap;
    OrderedMap<int, int> skillTreeMap;
    FIELDS(userId, (created, "create_at"), cards, questMap, skillTreeMap)
};
REGISTER(BenchReward)
REGISTER(BenchRow)
REGISTER(BenchText)
REGISTER(BenchCard)
REGISTER(BenchPlayer)

std::vector<BenchRow> Rows() {
    std::vector<BenchRow> rows(8000);
    for (int i = 0; auto& row : rows) {
        row = {.id = ++i,
               .quest = i * 7,
               .level = i % 90,
               .price = i % 5 * 1000,
               .group = i / 10,
               .rate = float(i % 100) / 100,
               .name = "name_" + std::to_string(i),
               .icon = "icon_item_" + std::to_string(i % 300)};
        for (int k = 0; auto& reward : row.rewards) reward = {10000 + i % 700, ++k * 5, i % 3 * 100, 0};
    }
    return rows;
}

std::vector<BenchText> Texts() {
    std::vector<BenchText> texts(20000);
    for (int i = 0; auto& text : texts)
        text = {++i, "성의 영웅이 전투에서 보상을 얻었습니다", "A hero of the castle has earned a reward in battle"};
    return texts;
}

BenchPlayer Player() {
    BenchPlayer player{"10001", 1700000000, {}, {}, {}};
    for (int i = 0; i < 3000; ++i)
        player.cards.push_back(MakeShared<BenchCard>(BenchCard{.uid = "64a1f0c2b9e77d00123" + std::to_string(10000 + i),
                                                               .cardId = 10101 + i,
                                                               .level = i % 90,
                                                               .amount = 1,
                                                               .obtainTime = 1700000000 + i,
                                                               .equipments = {"64a1f0c2b9e77d00129" + std::to_string(i)},
                                                               .upgradeCount = 3,
                                                               .link = MakeShared<std::array<bool, 5>>()}));
    for (int i = 0; i < 1500; ++i) {
        player.questMap[10000 + i] = {true, true, i % 2 == 0};
        player.skillTreeMap[i] = i;
    }
    return player;
}

template <auto make> void ReadJson(benchmark::State& state) {
    auto json = ToJson(make());
    for (auto _ : state) {
        decltype(make()) read;
        FromJson(json, read);
        benchmark::DoNotOptimize(read);
    }
    state.SetBytesProcessed(std::int64_t(state.iterations()) * std::int64_t(json.size()));
}
BENCHMARK(ReadJson<Rows>)->Unit(benchmark::kMillisecond);
BENCHMARK(ReadJson<Texts>)->Unit(benchmark::kMillisecond);
BENCHMARK(ReadJson<Player>)->Unit(benchmark::kMillisecond);

void WriteJson(benchmark::State& state) {
    auto player = Player();
    std::size_t size = 0;
    for (auto _ : state) size = ToJson(player).size();
    state.SetBytesProcessed(std::int64_t(state.iterations()) * std::int64_t(size));
}
BENCHMARK(WriteJson)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace rt
