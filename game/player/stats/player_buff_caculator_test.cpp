/*
 * Checks how the achievements, album, academy and skins of one player become buff lists, totals
 * and carrier arguments. The fixture fills all tables and loads a player whose records meet some
 * rows and just miss others. The tests then calculate and compare the row ids in list order with
 * the arguments written into the table. The second test swaps the player between calculations to
 * show what is kept and what is replaced.
 */
#include "game/player/stats/player_buff_caculator.h"

#include "game/tables/battle/buff_table.h"
#include "game/tables/test_rows.h"
#include "game/test_game.h"

namespace game {
namespace {

using enum EPlayerBuffType;

class PlayerBuffs : public GameTest {
protected:
    PlayerBuffs() {
        // The player's score of 50 reaches the first row but not the second. The last two rows
        // belong to the weapon badge, whose score key 25 matches their category 5.
        GameTable::FillTable("AchievementBuff", R"([
            {"id": 1, "type_a": 1, "type_b": 3, "point": 50, "reward_type": 1, "count": 2.5},
            {"id": 2, "type_a": 1, "type_b": 3, "point": 51, "reward_type": 1, "count": 100},
            {"id": 3, "type_a": 2, "type_b": 5, "point": 10, "reward_type": 1, "count": 3.5},
            {"id": 4, "type_a": 2, "type_b": 5, "point": 10, "reward_type": 3, "count": 0.25}])");
        GameTable::FillTable("Collections", R"([{"id": 1, "reward_buff": 1}, {"id": 2, "reward_buff": 2}, {"id": 3}])");
        // A count of 2 reaches the first three nodes. The third is a center node, so buff 4 is
        // listed as it is.
        GameTable::FillTable("SkillTree", R"([{"id": 1, "tal_group": 3, "count": 1, "node_type": 1, "buff_id": 3},
            {"id": 2, "tal_group": 3, "count": 2, "node_type": 1, "buff_id": 3},
            {"id": 3, "tal_group": 3, "count": 2, "node_type": 2, "buff_id": 4},
            {"id": 4, "tal_group": 3, "count": 3, "node_type": 1, "buff_id": 3}])");
        GameTable::FillTable("HeroSkin", R"([{"id": 1, "hero_group_id": 7, "buff_id": 4}])");
        // The second command of row 2 has a type that no carrier below has, so it must not show up
        // in the results.
        std::string rows = R"([{"id": 1, "cmd_1_trigger": 1, "cmd_1_id": 1005, "cmd_1_1": 0.0625},
            {"id": 2, "cmd_1_trigger": 1, "cmd_1_id": 1005, "cmd_1_1": 0.125, "cmd_2_trigger": 1, "cmd_2_id": 1002, "cmd_2_1": 1},
            {"id": 3, "cmd_1_trigger": 1, "cmd_1_id": 1006, "cmd_1_1": 5, "cmd_1_2": 0.25},
            {"id": 4, "cmd_1_trigger": 1, "cmd_1_id": 1039})";
        int kinds[] = {1005, 1011, 1006, 1001, 1018};
        for (auto [first, count] : {std::pair(100001, 4), {600001, 5}, {610001, 5}})
            for (int i = 0; i < count; ++i)
                rows += Format(", {{\"id\": {0}, \"cmd_1_trigger\": 1, \"cmd_1_id\": {1}}}", first + i, kinds[i]);
        GameTable::FillTable("Buff", rows + "]");
        // Collection 3 has no reward buff, skin 99 has no row and category 4 has no achievement,
        // so all three must be passed over without an error.
        Player(R"({"skillTreeMap": {"3": 2}, "record": {"collectMap": {"rewardList": [1, 2, 3]}, "skinList": [1, 99],
            "badgeMap": {"1": {"score": {"3": 50, "4": 99}}, "2": {"score": {"25": 10}}}}})");
    }
    // Reads the table row itself and thus shows what the last calculation wrote into it.
    static std::array<float, 7> Arguments(int row) { return GameTable::BuffData(row)->commands[0].commandArgs; }

    PlayerBuffCaculator& buffs = PlayerBuffCaculator::Instance();
};

TEST_F(PlayerBuffs, AddUpWhatTheAccountHasEarned) {
    // The second round must give the same numbers. They would double if the carriers were added to
    // instead of overwritten, or the totals not cleared.
    for (int again = 0; again < 2; ++again) {
        buffs.StartCalculate();
        EXPECT_EQ(IdsOf(buffs.BuffList()), (std::vector{100001, 100003, 600001, 4, 610003}));
        // The last 4 comes from the skin of group 7, the earlier one from the academy.
        EXPECT_EQ(IdsOf(buffs.GetAllBattleBuff(7)), (std::vector{100001, 100003, 600001, 4, 610003, 4}));
        EXPECT_EQ(Arguments(100001)[1], 6) << "2.5 counts as 2, 3.5 as 4";
        EXPECT_EQ(Arguments(100003)[0], 0.25f);
        // The album's two rewards are merged: 0.0625 + 0.125.
        EXPECT_EQ(Arguments(600001)[0], 0.1875f);
        EXPECT_EQ(buffs.BuffValueDict.At(Album).At(CommandContentType::CombatPower), 0.1875f);
        // Two nodes with 0.25 each; for critical hits the total takes the second argument, not the
        // 5 in the first.
        EXPECT_EQ(buffs.BuffValueDict.At(Academy).At(CommandContentType::CriticalHit), 0.5f);
    }
}

TEST_F(PlayerBuffs, OneSourceAloneAndMissingRows) {
    buffs.StartCalculate();
    Player(R"({"record": {"collectMap": {"rewardList": [2]}}})");
    // Only the album is read from the new player, so the other ids remain those of the first one.
    buffs.StartCalculate(Album);
    EXPECT_EQ(IdsOf(buffs.BuffList()), (std::vector{100001, 100003, 600001, 4, 610003}));
    EXPECT_EQ(Arguments(600001)[0], 0.125f);

    // Collection 4 has no row, so the calculation stops at the album. The skins come after it,
    // which is why the valid skin 1 is missing too.
    Player(R"({"record": {"collectMap": {"rewardList": [4]}, "skinList": [1]}})");
    buffs.StartCalculate();
    EXPECT_TRUE(buffs.GetAllBattleBuff(7).empty());
    EXPECT_TRUE(log.Has("CollectionTable"));
}

}  // namespace
}  // namespace game
