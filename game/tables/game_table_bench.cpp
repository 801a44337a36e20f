/*
 * Measures how fast JSON text is parsed into three tables and how fast loaded rows are found. The
 * makers build synthetic rows, which FillTable turns into text once before timing ReadTable alone.
 * LookUpRows instead loads the shared GameTable slots and also counts the allocations made during
 * its lookups.
 */
#include "runtime/base/allocations.h"

#include <benchmark/benchmark.h>

#include "game/shell/game.h"
#include "game/tables/battle/battle_unit_table.h"
#include "game/tables/battle/buff_table.h"
#include "game/tables/table_file.h"
#include "game/tables/texts/message_table.h"
#include "game/tables/texts/parameter_table.h"

namespace game {
namespace {

std::vector<MessageData> Messages() {
    std::vector<MessageData> all(20000);
    for (int i = 0; auto& message : all) {
        message.Id = std::to_string(++i);
        for (auto* text : {&message.ValueCht, &message.ValueChs, &message.ValueJp}) *text = "城堡的英雄在戰鬥中贏得了獎勵";
        for (auto* text : {&message.ValueEn, &message.ValueVie, &message.ValueIdn})
            *text = "A hero of the castle has earned a reward in battle";
        message.ValueKr = message.ValueTha = "성의 영웅이 전투에서 보상을 얻었습니다";
    }
    return all;
}

// Rows with every column present, as in real files; some numbers and short texts are filled in.
std::vector<BattleUnitData> Units() {
    std::vector<BattleUnitData> all(3000);
    for (int i = 0; auto& unit : all) {
        // Ids run from 1 to 3000, the range that LookUpRows cycles through; change both together.
        unit.Index = ++i;
        unit.Name = unit.Tip = std::to_string(10000 + i);
        unit.ModelIndex = unit.SpineName = unit.UnitResPrefix = "h" + std::to_string(i);
        // Integer division puts units 1 to 99 in group 0, 100 to 199 in group 1, and unit 3000
        // alone in group 30.
        unit.GroupIndex = i / 100;
        unit.AttackSkillIndex = i * 100 + 1;
        // Cycles through 0 to 0.99; unit 250 gets 0.5.
        unit.HpMultiplier = float(i % 100) / 100;
    }
    return all;
}
std::vector<BuffData> Buffs() {
    std::vector<BuffData> all(3000);
    for (int i = 0; auto& buff : all) {
        buff.Index = ++i;
        buff.Name = buff.Tip = std::to_string(20000 + i);
        // One command and one unit list are filled; the other slots keep their defaults but still
        // add columns to the text.
        buff.commands[0].affectConditionType = CommandTriggerType::Permanent;
        buff.commands[0].commandArgs = {0.25f, 1};
        buff.units[0] = "101,102";
    }
    return all;
}

template <class T, auto make> void FillTable(benchmark::State& state) {
    // Made outside the loop, so that building and serializing the rows isn't timed.
    auto text = ToJson(make());
    for (auto _ : state) benchmark::DoNotOptimize(ReadTable<T>(text));
    // Reports throughput in bytes of JSON input.
    state.SetBytesProcessed(std::int64_t(state.iterations()) * std::int64_t(text.size()));
}
BENCHMARK(FillTable<MessageTable, Messages>)->Unit(benchmark::kMillisecond);
BENCHMARK(FillTable<BattleUnitTable, Units>)->Unit(benchmark::kMillisecond);
BENCHMARK(FillTable<BuffTable, Buffs>)->Unit(benchmark::kMillisecond);

// The battle reads parameters at every hit.
void LookUpRows(benchmark::State& state) {
    GameTable::FillTable("BattleUnit", ToJson(Units()));
    GameTable::FillTable("Parameter", R"([{"id": "96", "value": 1}, {"id": "CRITICAL_ATTACK_MULTIPLIER", "value": 2}])");
    int id = 0;
    // Taken after both tables are loaded, so that their allocations don't count.
    auto allocated = allocations;
    for (auto _ : state) {
        // Visits ids 2 to 3000, then 1, and starts over, so the key is always one that Units has
        // made.
        benchmark::DoNotOptimize(GameTable::BattleUnitData(++id % 3000 + 1)->HpMultiplier);
        benchmark::DoNotOptimize(Game::GetParameterTableValue("CRITICAL_ATTACK_MULTIPLIER"));
    }
    // The total for the whole loop, not an average per lookup.
    state.counters["allocations"] = double(allocations - allocated);
}
BENCHMARK(LookUpRows);

}  // namespace
}  // namespace game
