/*
 * Checks the stat formulas, their limits, the events and the error text against small hand-made
 * tables. The fixture fills the tables first, because constructing a FinalStats already computes
 * every stat from them. Unit rows and weapons are built in memory, so each test varies just the
 * quality, ratio or talent level it needs. Expected values follow from the fixture's numbers and
 * can be worked out by hand.
 */
#include "game/player/stats/final_stats.h"

#include <gtest/gtest.h>

#include "game/player/records/belongings/player_item_data.h"
#include "game/tables/battle/battle_unit_table.h"
#include "game/tables/game_table.h"

namespace game {
namespace {

// Level 1 gives 100 combat and 1000 health.
class FinalStatsTest : public testing::Test, public Entity {
protected:
    FinalStatsTest() {
        GameTable::FillTable("Character", R"([{"id": 1, "cp": 100, "hp": 1000}])");
        GameTable::FillTable("Item", R"([{"id": 22001, "type": 22, "cp": 0.5, "hp": 0.25}])");
        // In command 1005 the first argument ends up in CombatScaleBuff and the second in
        // CombatBuff. The third, set in row 2, appears in none of the expected sums.
        GameTable::FillTable("Buff", R"([{"id": 1, "cmd_1_trigger": 1, "cmd_1_id": 1005, "cmd_1_1": 0.5, "cmd_1_2": 10},
            {"id": 2, "cmd_1_trigger": 1, "cmd_1_id": 1005, "cmd_1_2": 5, "cmd_1_3": 1,
                      "cmd_2_trigger": 1, "cmd_2_id": 1001, "cmd_2_1": 9,
                      "cmd_3_trigger": 2, "cmd_3_id": 1011, "cmd_3_1": 1,
                      "cmd_4_trigger": 1, "cmd_4_id": 1011, "cmd_4_1": 1, "cmd_4_trigger_unit": "11"}])");
        // The minimum talent level of 13.5 is read as the integer 14. The factors are exact binary
        // fractions, which lets the tests compare most results with EXPECT_EQ.
        GameTable::FillTable("Parameter", R"([{"id": "PLUS_ATK", "value": 0.5}, {"id": "PLUS_HP", "value": 0.25},
            {"id": "WEAPON_BIND_ATK", "value": 2}, {"id": "WEAPON_BIND_HP", "value": 4},
            {"id": "WEAPONS_TALENT_LVMIN_RED", "value": 13.5}, {"id": "CRITICAL_ATTACK_MULTIPLIER", "value": 1.5},
            {"id": "DEFAULT_CRITICAL_ATTACK_PERCENTAGE", "value": 0.25}, {"id": "98", "value": 4}, {"id": "99", "value": 2},
            {"id": "100", "value": 3}])");
    }
    // The index 7 is what the error test looks for in the message. Speeds are left at their
    // defaults, so both speed multipliers start at 1.
    static Shared<BattleUnitData> Unit(EQualityColor quality, float combat) {
        auto unit = MakeShared<BattleUnitData>();
        unit->Index = 7;
        unit->Quality = quality;
        unit->CombatMultiplier = combat;
        unit->HpMultiplier = 2;
        unit->SkillDuration = EAttackSpeed::Normal;
        return unit;
    }
    static Shared<PlayerItemData> Weapon(int talentLevel) {
        auto weapon = MakeShared<PlayerItemData>();
        weapon->itemId = 22001;
        // Level 0 leaves the list empty and so stands for a weapon without talents.
        if (talentLevel) weapon->talentList = {{1, talentLevel}};
        return weapon;
    }
};

TEST_F(FinalStatsTest, CombatAndHealth) {
    using enum EQualityColor;
    // For health this gives (2 + 1) * (1000 + 24) = 3072. The anger values must affect combat
    // alone.
    IBuff buff{.CombatScaleBuff = 0.5f,
               .HpScaleBuff = 1,
               .CombatBuff = 10,
               .HpBuff = 24,
               .CombatScaleBuffByAnger = 0.25f,
               .CombatBuffByAnger = 20};
    // Plus 5 on a golden unit gives 100 * (0.5 * 5 + 1) = 350 combat. Talent level 15 is two
    // steps, so combat is (2 * 2 + 0.5 + 1) * 100 = 550 and health is (4 * 2 + 0.25 + 2) * 1000 =
    // 10250.
    struct {
        EQualityColor quality;
        int plus;
        Shared<PlayerItemData> weapon;
        IBuff buff;
        float combat, hp;
    } cases[] = {
        {Purple, 5, nullptr, NoBuff, 100, 2000},  // its plus does not count yet
        {Golden, 5, nullptr, NoBuff, 350, 4500},     {Golden, 0, Weapon(0), NoBuff, 150, 2250},
        {Golden, 0, Weapon(13), NoBuff, 150, 2250},  // nor does a talent below 14
        {Golden, 0, Weapon(15), NoBuff, 550, 10250}, {Golden, 0, nullptr, buff, 227.5f, 3072},
    };
    for (auto& [quality, plus, weapon, buffs, combat, hp] : cases) {
        FinalStats stats(1, Unit(quality, 1), weapon, plus);
        stats.UpdateBuffFormulaArgs(buffs);
        EXPECT_EQ(stats.Combat, combat);
        EXPECT_EQ(stats.Hp, hp);
    }
}

TEST_F(FinalStatsTest, SpeedsAndCriticalHitsHaveLimits) {
    FinalStats stats(1, Unit(EQualityColor::Golden, 1), nullptr, 0);
    // 0.4 has no exact float value, hence the tolerant comparison.
    EXPECT_FLOAT_EQ(stats.MoveSpeedDuration, 2.5f);
    EXPECT_EQ(stats.SkillMotionDuration, 1.6f);
    EXPECT_EQ(stats.CriticalScale, 1.5f);
    // Each buff of 5 would exceed its limit: both speed multipliers would be 6 but stop at 3 and
    // 2, and the critical scale would be 6.5 but stops at 4. The rate is not limited and reaches
    // 5.25.
    stats.UpdateBuffFormulaArgs({.MoveSpeedBuff = 5, .AttackDurationBuff = 5, .CriticalRateBuff = 5, .CriticalScaleBuff = 5});
    EXPECT_EQ(stats.MoveMotionMultiplier, 3);
    EXPECT_EQ(stats.SkillMotionDuration, 0.8f);
    EXPECT_EQ(stats.CriticalScale, 4);
    EXPECT_EQ(stats.CriticalRate, 5.25f);
}

TEST_F(FinalStatsTest, FollowsWhatChangesInBattle) {
    auto own = Unit(EQualityColor::Golden, 1);
    FinalStats stats(1, own, nullptr, 0);
    std::vector<float> notified;
    // Storing the combat value at each event shows both how often listeners are called and that
    // they see the new stats.
    stats.OnStateUpdated += {this, [&](const FinalStats& now) { notified.push_back(now.Combat); }};

    stats.UpdateBattleFormulaArgs(Unit(EQualityColor::Golden, 3), true);
    EXPECT_EQ(stats.Combat, 300);
    EXPECT_EQ(stats.GetTrueUnitData(), own);
    // Null lifts the override, and the unit's own ratio of 1 applies again.
    stats.UpdateBattleFormulaArgs(nullptr, true);
    EXPECT_EQ(stats.Combat, 100);
    // Talent level 1 is below the minimum, so only the weapon's own 0.5 is added: 1.5 * 100 = 150.
    stats.UpdateEquipment(Weapon(1));
    EXPECT_EQ(stats.Combat, 150);
    EXPECT_TRUE(notified.empty());

    // Of the second row only the first two commands count: the others wait for an attack, or for certain opponents.
    std::vector<BuffUiBase> shown(2);
    shown[0].SetBySkill(1);
    shown[1].SetBySkill(2);
    stats.UpdateBuffFormulaArgs(shown);
    EXPECT_EQ(stats.Buff, (IBuff{.CombatScaleBuff = 0.5f, .CombatBuff = 15, .MoveSpeedBuff = 9}));
    // Exactly one event for the whole list. The weapon is still equipped, so combat is (0.5 + 1 +
    // 0.5) * (100 + 15) = 230.
    EXPECT_EQ(notified, std::vector{230.f});
}

TEST_F(FinalStatsTest, ErrorNamesTheUnit) {
    // Without parameters the first stat already fails, inside the constructor. The message must
    // start with the unit's index, followed by the cause on a new line.
    GameTable::FillTable("Parameter", "[]");
    try {
        std::ignore = FinalStats(1, Unit(EQualityColor::Golden, 1), nullptr, 0);
        FAIL();
    } catch (const std::runtime_error& e) {
        EXPECT_TRUE(std::string_view(e.what()).starts_with("更新角色狀態例外: 7\n")) << e.what();
    }
}

}  // namespace
}  // namespace game
