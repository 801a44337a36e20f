/*
 * Checks whole battles: equal seeds repeat exactly, with or without logging and drawing, and a
 * finished or abandoned battle leaves nothing behind for the next. Hashes compare the state at the
 * end, while logs also compare the way there. The soak at the end audits random battles.
 */
#include "game/battle/simulation/battle_audit.h"
#include "game/battle/simulation/test_battle.h"
#include "runtime/draw/device.h"
#include "runtime/draw/draw_frame.h"
#include "runtime/draw/texture.h"

namespace game {
namespace {

using WholeBattle = BattleTest;

TEST_F(WholeBattle, RepeatsExactlyForTheSameSeed) {
    auto scenario = Scenario({knight, mage, healer}, {footmen, bowmen, archer});
    scenario.timeLimit = 180;
    EXPECT_TRUE(Start(scenario).RunToEnd().PlayerWin);
    // Hash and Log return references into the runner, which the next battle replaces, so copies
    // are kept.
    auto hash = battle->Hash();
    auto lines = battle->Log();
    // Makes sure that the compared battle contains a cut scene; otherwise the repetition would
    // prove nothing about them.
    EXPECT_TRUE(std::ranges::any_of(lines, [](auto& line) { return line.ends_with("ends its cut scene"); }));

    StepFrame(0.013);  // shifts the phase of the fixed steps
    Start(scenario).RunToEnd();
    EXPECT_EQ(battle->Log(), lines);
    EXPECT_EQ(battle->Hash(), hash);

    // Logging must observe without influencing the battle, so the hash has to match without it.
    battle.emplace(scenario, BattleRunner::Logging::Off).RunToEnd();
    EXPECT_EQ(battle->Hash(), hash);
    ++scenario.seed;
    Start(scenario).RunToEnd();
    EXPECT_NE(battle->Log(), lines);
}

TEST_F(WholeBattle, KeepsTheDecksSlotOrder) {
    auto scenario = Scenario({swordsman, mage, knight}, {footmen});
    // The 0 leaves the first hero without soldiers, so an empty slot must not shift the soldiers
    // of the later heroes.
    scenario.soldiers = {0, bowmen, footmen};
    Start(scenario);
    std::vector<int> spawned;
    // A squad adds several stats with the same index in a row, which are reduced to one entry.
    for (auto& stats : Own().AllUnitStats())
        if (spawned.empty() || spawned.back() != stats->FinalStats.UnitData()->Index)
            spawned.push_back(stats->FinalStats.UnitData()->Index);
    EXPECT_EQ(spawned, (std::vector{swordsman, mage, bowmen, knight, footmen}));
}

TEST_F(WholeBattle, IsTheSameWhenRendered) {
    auto scenario = Scenario({knight, mage, healer}, {footmen, bowmen, archer});
    scenario.timeLimit = 30;
    Start(scenario).RunToEnd();
    auto hash = battle->Hash();

    ASSERT_TRUE(StartDrawing());
    Texture screen(64, 36);
    Start(scenario);
    while (!battle->Result()) {
        battle->Step();
        // Draws on frames 15, 30, 45 and so on, so drawn and undrawn frames alternate within one
        // battle.
        if (battle->Frames() % 15 == 0) RenderScreen(screen);
    }
    EXPECT_EQ(battle->Hash(), hash);
    EXPECT_TRUE(std::ranges::any_of(battle->Log(), [](auto& line) { return line.ends_with("ends its cut scene"); }));
}

TEST_F(WholeBattle, LeavesNothingRunning) {
    auto scenario = Scenario({swordsman, archer}, {footmen});
    auto runAndCount = [&] {
        Start(scenario).RunToEnd();
        battle->Run(10);
        return std::tuple(CountRoutines(), CountTweens(), World::Main().root.GetAllInChildren<Transform>().size());
    };
    // Counted after a complete battle, so whatever the scene itself keeps is part of the expected
    // numbers.
    auto first = runAndCount();
    Start(scenario).Run(8);  // left in the middle of the fight
    // Loading over the abandoned battle has to clear its routines, tweens and objects, or these
    // counts would be higher.
    EXPECT_EQ(runAndCount(), first);
}

// `game --soak N` runs many more.
class Soak : public BattleTest, public testing::WithParamInterface<int> {};

TEST_P(Soak, RandomBattlesKeepTheInvariants) {
    constexpr int battlesPerTest = 4;
    for (int i = 0; i < battlesPerTest; ++i) {
        // Gives each test its own block of seeds: parameter 0 covers 0 to 3 and parameter 7 covers
        // 28 to 31. The message names the seed, with which a failing battle can be repeated.
        int seed = GetParam() * battlesPerTest + i;
        EXPECT_EQ(AuditBattle(battle.emplace(BattleScenario::Random(seed))), std::vector<std::string>()) << "seed " << seed;
    }
}
INSTANTIATE_TEST_SUITE_P(Battle, Soak, testing::Range(0, 8));

}  // namespace
}  // namespace game
