/*
 * Checks what quests derive from their id and columns, how star conditions are read, and how run
 * limits depend on the quest type. The limits come from a Parameter table that the last test fills
 * globally with just two entries, so that a missing parameter can be tested too.
 */
#include "game/tables/battle/quest_table.h"

#include <gtest/gtest.h>

#include "game/tables/battle/quest_condition_table.h"
#include "game/tables/table_file.h"
#include "game/tables/texts/parameter_table.h"
#include "runtime/base/log.h"

namespace game {
namespace {

QuestData Quest(const std::string& columns) { return *ReadTable<QuestTable>("[{" + columns + "}]").DataMap.begin()->second; }

TEST(Quests, IdEncodesDifficultyAndChapter) {
    // The leading digit sets the difficulty just for ids of six or more digits starting with 1 to
    // 4, so 910101 is Normal yet still has chapter 1. 1234 is below 10000 and has no chapter.
    for (auto [id, difficulty, chapter] : {std::tuple(310112, EMainStoryType::Extreme, 1),
                                           {20305, EMainStoryType::Normal, 3},
                                           {99, EMainStoryType::Normal, 0},
                                           {910101, EMainStoryType::Normal, 1},
                                           {110215, EMainStoryType::Hard, 2},
                                           {1234, EMainStoryType::Normal, 0}}) {
        auto quest = Quest("\"id\": " + std::to_string(id));
        EXPECT_EQ(quest.QuestDiffuculty(), difficulty) << id;
        EXPECT_EQ(quest.Chapter(), chapter) << id;
    }
}

TEST(Quests, DerivesFromColumns) {
    // Option 5 sets bits 1 and 4; the second star has no reward.
    auto quest = Quest(R"("available": "0:6", "quest_color": 7, "quest_option": 5, "quest_time": 180, "box_drop_id": 1,
        "first_reward_type": 102, "first_reward_count": 10, "third_reward_type": 500, "third_reward_count": 3)");
    EXPECT_EQ(quest.AvailableDays, (std::set{0, 6}));
    EXPECT_EQ(quest.MainStoryColor, EWeapon::Normal);
    EXPECT_TRUE(quest.CanSkip() && quest.CanAutoPlay() && !quest.CanAutoUlt() && quest.HasDrop());
    EXPECT_EQ(quest.GetTimeLimitText(), "180sec.");
    EXPECT_EQ(quest.questRewards, (std::vector<ItemCount>{{102, 10}, {500, 3}}));
    // Two rewards were kept, so index 2 is already past the end.
    EXPECT_THROW(quest.GetQuestReward(2), std::out_of_range);
    EXPECT_EQ(Quest(R"("quest_color": 3)").MainStoryColor, EWeapon::Ranged);
    // The column suffix counts from 1, so stars_cond_2 fills index 1.
    auto conditions = ReadTable<QuestConditionTable>(R"([{"id": 1, "stars_cond_2": 6, "stars_argu_2": 1, "stars_desc_2": "x"}])");
    EXPECT_EQ(conditions.Get(1)->QuestConditionList[1].Condition, EQuestCondition::HeroDeadCount);
}

TEST(Quests, DailyRunLimitsDependOnQuestType) {
    GameTable::FillTable("Parameter",
                         R"([{"id": "MAINQUEST_COUNT", "value": 4.5}, {"id": "CHALLENGE_PURCHASE_COUNT", "value": 2}])");
    using Count = GameTable::QuestCount;
    LogWatch log;
    // The stored 4.5 is cut to a whole 4.
    EXPECT_EQ(Count::GetMaxCount(EQuestType::AreaMapStage), 4);
    EXPECT_EQ(Count::GetBuyLimit(EQuestType::Money), 2);
    EXPECT_EQ(Count::GetBuyUnit(EQuestType::PVP), 1);
    // Has to precede the next call, which logs an error.
    EXPECT_TRUE(log.lines.empty());
    EXPECT_EQ(Count::GetMaxCount(EQuestType::Money), 0);
    EXPECT_TRUE(log.Has("GameTable.GetMaxQuestCount questType:Money,not avaliable"));
    // Collab is a supported type, but its COLLAB_COUNT was not filled in, so the lookup throws
    // instead of returning 0.
    EXPECT_THROW(Count::GetMaxCount(EQuestType::Collab), MissingRow);
}

}  // namespace
}  // namespace game
