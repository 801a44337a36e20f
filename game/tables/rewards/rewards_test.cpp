/*
 * Checks the queries and reading rules of the reward tables on small JSON rows. Most tests parse a
 * table of their own with ReadTable. The mission test fills the global table instead, because the
 * query for default badges is a static method of GameTable. IdsOf reduces results to their ids, so
 * both selection and order are compared.
 */
#include <gtest/gtest.h>

#include "game/tables/rewards/achievement_buff_table.h"
#include "game/tables/rewards/badge_table.h"
#include "game/tables/rewards/career_quest_table.h"
#include "game/tables/rewards/clan_reward_table.h"
#include "game/tables/rewards/daily_reward_table.h"
#include "game/tables/rewards/drop_table.h"
#include "game/tables/rewards/explore_reward_table.h"
#include "game/tables/rewards/leaderboard_reward_table.h"
#include "game/tables/rewards/world_boss_reward_table.h"
#include "game/tables/table_file.h"
#include "game/tables/test_rows.h"
#include "runtime/base/log.h"

namespace game {
namespace {

using Items = std::vector<ItemCount>;

TEST(RewardTables, MissionsByPassAndGroup) {
    // Ids are out of order to prove the sorting. Mission 5 has another type, so its group 4 must
    // not appear among the pass groups.
    GameTable::FillTable("CareerQuest", R"([{"id": 9, "type": 1, "group_id": 3}, {"id": 7, "type": 1, "group_id": 1},
        {"id": 8, "type": 1, "group_id": 3}, {"id": 5, "type": 3, "group_id": 4}, {"id": 4, "type": 6}, {"id": 3, "type": 6},
        {"id": 2, "type": 6, "color": 1}])");
    EXPECT_EQ(GameTable::CareerQuest->GetAllLevelPassGroupIds(), (std::vector{1, 3}));
    EXPECT_EQ(IdsOf(GameTable::CareerQuest->GetCareerQuestsByGroupId(3)), (std::vector{8, 9}));
    EXPECT_TRUE(GameTable::CareerQuest->GetCareerQuestsByGroupId(2).empty());
    // Badge 2 has color 1 and is left out.
    EXPECT_EQ(IdsOf(GameTable::GetDefaultAchievementBadgeData()), (std::vector{3, 4}));
}

TEST(RewardTables, EachFileHasItsOwnRuleForEmptyPairs) {
    // The first pair has an amount without an id and the second an id without an amount, so both
    // are dropped.
    auto daily = ReadTable<DailyRewardTable>(R"([{"id": 1, "group": 2, "effect": 2, "reward_id_1": 0, "reward_quantity_1": 9,
        "reward_id_2": 5, "reward_quantity_2": 0, "reward_id_3": 6, "reward_quantity_3": 1}, {"id": 2, "effect": 1}])");
    EXPECT_EQ(daily.Get(1)->Rewards, (Items{{6, 1}}));
    EXPECT_FALSE(daily.Get(1)->IsSpecialReward());
    EXPECT_TRUE(daily.Get(2)->IsSpecialReward());

    // Pair 2 has no id and is dropped, while pair 3 has no count and is kept. Column 10 checks
    // that numbers of two digits are read.
    auto drops = ReadTable<DropTable>(
        R"([{"id": 1, "item_id_1": 11, "count_1": 2, "count_2": 5, "item_id_3": 13, "item_id_10": 20, "count_10": 1}])");
    EXPECT_EQ(drops.Get(1)->DropItemList, (Items{{11, 2}, {13, 0}, {20, 1}}));
    EXPECT_EQ(drops.Get(1)->DropItemIdList, (std::vector{11, 13, 20}));

    // Block 1 fills the last normal entry and block 2 the bonus, to show that columns 6 and 7
    // don't mix.
    auto blocks = ReadTable<ExploreRewardTable>(R"([{"id": 1, "reward_item_id_6": 4, "reward_item_count_6": 2},
        {"id": 2, "reward_item_id_7": 7, "reward_item_count_7": 3}])");
    EXPECT_EQ(blocks.Get(1)->RewardDataList[5], (ItemCount{4, 2}));
    EXPECT_FALSE(blocks.Get(1)->HasBonusReward());
    EXPECT_EQ(blocks.Get(2)->BonusRewardData, (ItemCount{7, 3}));
    EXPECT_TRUE(blocks.Get(2)->HasBonusReward());
}

TEST(RewardTables, BracketOfARank) {
    // Row 9 belongs to type 3 and reaches rank 500. If it leaked into the arena brackets, rank 101
    // would find it.
    auto table = ReadTable<LeaderboardRewardTable>(R"([{"id": 1, "type_id": 1, "rank_min": 1, "rank_max": 1},
        {"id": 9, "type_id": 3, "rank_min": 1, "rank_max": 500}, {"id": 2, "type_id": 1, "rank_min": 2, "rank_max": 10},
        {"id": 3, "type_id": 1, "rank_min": 50, "rank_max": 100}])");
    struct Case {
        int rank, bracket;
    };
    // Bracket 0 means no reward. Rank 11 lies in the gap between rows 2 and 3 and gets row 3.
    for (auto [rank, bracket] : {Case{-1, 0}, {0, 0}, {1, 1}, {5, 2}, {11, 3}, {100, 3}, {101, 0}}) {
        auto found = table.GetPvpReward(rank);
        EXPECT_EQ(found ? found->Id : 0, bracket) << rank;
    }
    EXPECT_EQ(IdsOf(table.GetByGroupId(3)), (std::vector{9}));
}

TEST(RewardTables, BossRewardsByQuestAndKind) {
    // Both tables read the same rows, as they share these column names.
    auto* rows = R"([{"id": 1, "type": 1, "group_id": 7, "quest_id": 71, "count": 5000000000},
        {"id": 2, "type": 2, "group_id": 7, "quest_id": 71}, {"id": 3, "type": 1, "group_id": 8, "quest_id": 71}])";
    auto clan = ReadTable<ClanRewardTable>(rows);
    EXPECT_EQ(clan.Get(1)->Count, 5'000'000'000);
    // Reward 2 has another type but the same quest and group, so it is included.
    EXPECT_EQ(IdsOf(clan.GetPrivateRewardDatas(71, 7)), (std::vector{1, 2}));
    EXPECT_EQ(IdsOf(clan.GetClanRewardDatas(7)), (std::vector{1}));
    auto world = ReadTable<WorldBossRewardTable>(rows);
    EXPECT_EQ(IdsOf(world.GetGroup(7)), (std::vector{1, 2}));
    // Selects by quest and type across groups: reward 3 is in group 8.
    EXPECT_EQ(IdsOf(world.GetByQuest(71, 1)), (std::vector{1, 3}));
}

TEST(RewardTables, SomeLookupsLogInsteadOfThrowing) {
    auto badges = ReadTable<BadgeTable>(R"([{"id": 1, "img": "star"}])");
    EXPECT_EQ(badges.Find(1)->iconName, "star");
    // Get throws for the same missing id that Find merely logs.
    EXPECT_THROW(badges.Get(2), MissingRow);
    // Created after the calls above, so the two failed Find calls below account for both lines.
    LogWatch log;
    EXPECT_FALSE(badges.Find(2));
    EXPECT_FALSE(ReadTable<LeaderboardRewardTable>("[]").Find(3));
    ASSERT_EQ(log.lines.size(), 2u);
    // The whole text is compared, with the table's name and the missing id, so a change of wording
    // breaks this test.
    EXPECT_EQ(log.lines[0].text, "::BadgeTable:: 找不到對應的索引資料: 2");
    EXPECT_EQ(log.lines[1].level, LogLevel::Error);
}

}  // namespace
}  // namespace game
