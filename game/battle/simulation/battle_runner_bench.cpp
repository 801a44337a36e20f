/*
 * Measures how fast battles of three sizes are simulated, how many of their frames allocate
 * memory, and how much the heap grows over repeated battles. Both benchmarks create a
 * SimulationRoot first, because a runner needs the tables and the started framework.
 */
#include "game/battle/simulation/battle_runner.h"

#include <benchmark/benchmark.h>
#include <malloc.h>
#include "game/battle/camps/battle_unit_service.h"
#include "runtime/base/allocations.h"
#include "runtime/loop/main_loop.h"

namespace game {
namespace {

struct SimulationRoot {
    SimulationRoot() { BattleRunner::PrepareGame("content/tables"); }
    ~SimulationRoot() { ClearAll(); }
    // As a member it is built before the constructor's body and destroyed after the destructor's,
    // so it covers both PrepareGame and ClearAll.
    LogWatch quiet;
};

// Heroes with three soldiers each against squads of three and their buildings.
BattleScenario ScenarioOfSize(int units) {
    BattleScenario scenario{.quest = GameTable::Quest->GetByType(EQuestType::Tower).at(0)->Index, .level = 20};
    scenario.field = std::string("battle_field_01");
    scenario.enemyLevel = 20;
    scenario.deck = {1201, 1501, 1101, 1401, 1301, 1601};
    scenario.soldiers = {3101, 3201, 3301, 3101, 3201, 3301};
    scenario.enemies = std::vector{3101, 3201, 3301, 3101, 3201, 3301, 3101, 3301};
    scenario.buildings = std::vector{5101, 5301, 5301};
    auto keep = [&](std::size_t heroes, std::size_t soldiers, std::size_t enemies) {
        scenario.deck.resize(heroes);
        scenario.soldiers.resize(soldiers);
        scenario.enemies->resize(enemies);
    };
    // The full set has 6 heroes, 6 and 8 squads of three and 3 buildings: 6 + 18 + 24 + 3 = 51.
    // Here it is 3 + 0 + 6 + 3 = 12, and below 4 + 6 + 12 + 3 = 25.
    if (units == 12) keep(3, 0, 2);
    if (units == 25) keep(4, 2, 4);
    return scenario;
}

// "speed" is simulated seconds per second; loading is not timed.
void WholeBattle(benchmark::State& state) {
    SimulationRoot root;
    auto scenario = ScenarioOfSize(int(state.range(0)));
    double frames = 0, allocatingFrames = 0;
    for (auto _ : state) {
        state.PauseTiming();
        root.quiet.lines.clear();
        BattleRunner battle(scenario);
        auto& service = *Game::BattleUnitManager;
        state.counters["units"] =
            double(service.PlayerCamp()->AllUnitStats().size() + service.EnemyCamp()->AllUnitStats().size());
        state.ResumeTiming();
        while (!battle.Result() && !battle.IsOverdue()) {
            auto before = allocations;
            battle.Step();
            // Adds 1 for a frame that allocated, however often it did.
            allocatingFrames += allocations != before;
        }
        frames += battle.Frames();
    }
    // Frames divided by the frame rate are simulated seconds, and kIsRate divides them by the
    // measured time. 300 simulated seconds in 2 measured ones give 150.
    state.counters["speed"] = {frames / scenario.framesPerSecond, benchmark::Counter::kIsRate};
    state.counters["allocating frames"] = allocatingFrames / frames;
}
BENCHMARK(WholeBattle)->Arg(12)->Arg(25)->Arg(51)->Unit(benchmark::kMillisecond);

// The growth of the heap between the end of the first battle and the end of the fiftieth.
void FiftyBattles(benchmark::State& state) {
    SimulationRoot root;
    auto heapAfterBattle = [&] {
        // The runner is a temporary and is destroyed at the end of this statement, before the heap
        // is read.
        BattleRunner(ScenarioOfSize(51)).RunToEnd();
        root.quiet.lines.clear();
        return double(mallinfo2().uordblks);
    };
    for (auto _ : state) {
        // The first battle is the baseline, so memory that is allocated once and then kept does
        // not count as growth.
        double first = heapAfterBattle(), last = first;
        for (int i = 1; i < 50; ++i) last = heapAfterBattle();
        state.counters["grown bytes"] = last - first;
    }
}
BENCHMARK(FiftyBattles)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace game
