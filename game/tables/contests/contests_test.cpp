/*
 * Checks the contest, clan and battle test tables on small JSON rows written into each test.
 * ReadTable builds a separate table from such text, and the assertions then query it. The clan
 * buff test also fills the shared Buff table, because clan rows find their buffs there.
 */
#include <gtest/gtest.h>

#include "game/tables/battle/battle_test_table.h"
#include "game/tables/battle/buff_table.h"
#include "game/tables/contests/bow_game_table.h"
#include "game/tables/contests/pvp_tier_table.h"
#include "game/tables/social/clan_table.h"
#include "game/tables/table_file.h"
#include "game/tables/test_rows.h"
#include "runtime/base/json.h"

namespace game {
namespace {

TEST(ContestTables, TierOfAScore) {
    auto tiers = ReadTable<PvpTierTable>(R"([{"id": 1, "point": 0}, {"id": 2, "point": 100}, {"id": 3, "point": 300}])");
    struct Case {
        int score, tier, next;
    };
    // The score -20 is clamped to 0 and so reaches tier 1, 99 stays just below tier 2, and 300
    // reaches the last tier, where the missing next tier is compared as 0.
    for (auto [score, tier, next] : {Case{-20, 1, 2}, {99, 1, 2}, {100, 2, 3}, {150, 2, 3}, {300, 3, 0}}) {
        auto [reached, coming] = tiers.GetByScore(score);
        EXPECT_EQ(reached->Index, tier) << score;
        EXPECT_EQ(coming ? coming->Index : 0, next) << score;
    }
    // A score of 10 is below the only threshold of 50, so no tier is reached and that tier is the
    // next one.
    auto [reached, coming] = ReadTable<PvpTierTable>(R"([{"id": 5, "point": 50}])").GetByScore(10);
    EXPECT_FALSE(reached);
    EXPECT_EQ(coming->Index, 5);
}

TEST(ContestTables, MapsAreKeyedByDeckId) {
    // Tier 2 has no "battleFieldName", so it is left out and tier 3 supplies the second map.
    auto tiers = ReadTable<PvpTierTable>(R"([{"id": 1, "templet": "pvp_1", "battleFieldName": "881"},
        {"id": 2, "templet": "pvp_x"}, {"id": 3, "templet": "pvp_2", "battleFieldName": "882"}])");
    EXPECT_EQ(IdsOf(tiers.PvpMapNameList), (std::vector{1, 3}));
    for (int deck : {401, 601, 701}) EXPECT_EQ(tiers.PvpMapNameDic.At(deck), tiers.PvpMapNameList[0]);
    for (int deck : {402, 602, 702}) EXPECT_EQ(tiers.PvpMapNameDic.At(deck), tiers.PvpMapNameList[1]);
    // Two maps times three deck types give six keys.
    EXPECT_EQ(tiers.PvpMapNameDic.size(), 6u);
    // BattleFieldName is read from the column "templet", while the column "battleFieldName" goes
    // into MapMsgIdx.
    EXPECT_EQ(tiers.PvpMapNameDic.At(402)->BattleFieldName, "pvp_2");
    EXPECT_EQ(tiers.PvpMapNameDic.At(402)->MapMsgIdx, "882");
}

TEST(ContestTables, LevelOfAClan) {
    auto levels = ReadTable<tables::ClanTable>(R"([{"id": 1, "exp": 50}, {"id": 2, "exp": 100}, {"id": 3, "exp": 300}])");
    struct Case {
        std::int64_t exp;
        int level, current, next;
    };
    // With 10 exp the clan is still level 1, but no threshold is reached, so the current value is
    // -1; at the top level the next value is -1. The last case does not fit in 32 bits.
    for (auto [exp, level, current, next] :
         {Case{10, 1, -1, 50}, {50, 1, 50, 100}, {150, 2, 100, 300}, {300, 3, 300, -1}, {5'000'000'000, 3, 300, -1}}) {
        EXPECT_EQ(levels.GetClanLv(exp), level) << exp;
        EXPECT_EQ(levels.GetCurrentLVExp(exp), current) << exp;
        EXPECT_EQ(levels.GetNextLVExp(exp), next) << exp;
    }
}

TEST(ContestTables, ClanBuffValuesNeedTheExpectedCommandType) {
    // This must come before the buff values are asked for, since they are looked up in this table.
    GameTable::FillTable("Buff", R"([{"id": 1, "cmd_1_trigger": 1, "cmd_1_id": 1005, "cmd_1_1": 0.1},
        {"id": 2, "cmd_1_trigger": 1, "cmd_1_id": 1039, "cmd_1_1": 2, "cmd_1_2": 0.15}, {"id": 3}])");
    auto levels = ReadTable<tables::ClanTable>(
        R"([{"id": 1, "buff_id_1": 1, "buff_id_2": 1, "buff_id_3": 2, "buff_id_4": 3}, {"id": 2, "buff_id_5": 9}])");
    // Buff 1 counts in the first slot but gives 0 in the second, buff 2 yields its second
    // parameter 0.15, and buff 3, without a command, gives 0 like the unset fifth slot.
    EXPECT_EQ(levels.Get(1)->GetBuffEffectValueArray(), (std::array{0.1f, 0.f, 0.15f, 0.f, 0.f}));
    // Buff 9 is not in the Buff table.
    EXPECT_THROW(levels.Get(2)->GetBuffEffectValueArray(), MissingRow);
}

TEST(ContestTables, ArcheryStages) {
    // The rows are given in the order 2, 1 so that the group query has to sort them.
    auto stages = ReadTable<BowGameTable>(R"([{"id": 2, "group_id": 1, "target_position": "1,3,5", "turn_direction": 1,
        "direction_switch": 3}, {"id": 1, "group_id": 1, "turn_direction": 2}])");
    EXPECT_EQ(IdsOf(stages.GetDataByGroup(1)), (std::vector{1, 2}));
    EXPECT_EQ(stages.Get(2)->TargetIndexArray, (std::vector{1, 3, 5}));
    EXPECT_TRUE(stages.Get(2)->IsClockwise());
    EXPECT_FALSE(stages.Get(1)->IsClockwise());
    EXPECT_THROW(ReadTable<BowGameTable>(R"([{"id": 1, "target_position": "1,b"}])"), DataError);
}

TEST(ContestTables, BattleTestsIgnorePositionsOfEmptySlots) {
    auto battles = ReadTable<BattleTestTable>(R"([{"id": 1, "hero_2": 1101, "position_id_2": 5, "position_id_3": 6}])");
    EXPECT_EQ(battles.Get(1)->UnitList, (std::array{0, 1101, 0, 0, 0, 0}));
    // Slot 3 has position 6 but no hero, so its position becomes 0; all six slots keep a key.
    EXPECT_EQ(battles.Get(1)->PositionMap, (OrderedMap<int, int>{{1, 0}, {2, 5}, {3, 0}, {4, 0}, {5, 0}, {6, 0}}));
}

}  // namespace
}  // namespace game
