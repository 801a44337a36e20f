/*
 * Checks how tutorial rows become lists of steps while a table loads, and how the loaded table is
 * then searched. Each case parses a small JSON text with ReadTable, so no archive is needed. The
 * loading cases compare the steps of single rows, while the search cases share the rows of one
 * fixture. The last case also depends on global state, the existence of the tutorial manager.
 */
#include "game/tables/story/tutorial_table.h"

#include <gtest/gtest.h>

#include "game/player/records/player_data.h"
#include "game/player/records/progress/player_records.h"
#include "game/shell/game.h"
#include "game/tables/table_file.h"
#include "game/ui/common/tutorial_manager.h"
#include "runtime/base/log.h"

namespace game {
namespace {

// The tags of the steps, "a b c".
std::string Steps(const TutorialTable::RowPtr& tutorial) {
    std::string tags;
    for (auto& step : tutorial->TargetDataList) tags += (tags.empty() ? "" : " ") + step.TargetTagName;
    return tags;
}

TEST(TutorialTable, StepsAreTheColumnsWithATarget) {
    // Column group 02 has a name but no target type, so it gives no step. Group 10 therefore
    // becomes steps[1]: positions in the list don't follow the column numbers.
    auto table = ReadTable<TutorialTable>(R"([{"id": 1,
        "target_type_01": 2, "target_name_01": "a", "dialog_align_01": "0.5,-120", "effect_align_01": "abc,1", "flag_type_01": 4,
        "target_name_02": "b",
        "target_type_10": 1, "target_name_10": "c", "dialog_align_10": "7", "dialog_id_10": 9, "delay_time_10": 0.5}])");
    auto& steps = table.Get(1)->TargetDataList;
    ASSERT_EQ(steps.size(), 2u);
    EXPECT_TRUE(steps[0].IsHintForceAlign);
    EXPECT_EQ(steps[0].AlignHintVector, Vector2(0.5f, -120));
    // "abc" is not a number and reads as 0, while the 1 after the comma still counts.
    EXPECT_EQ(steps[0].AlignEffectVector, Vector2(0, 1));
    EXPECT_EQ(steps[0].BattleEventType, TutorialEventType::OnClickAreaStation);
    // "7" lacks the second coordinate, so it neither forces the alignment nor fills the vector.
    EXPECT_FALSE(steps[1].IsHintForceAlign);
    EXPECT_EQ(steps[1].AlignHintVector, Vector2());
    EXPECT_EQ(steps[1].MainDialogId, 9);
    EXPECT_EQ(steps[1].DelayTime, 0.5f);
}

TEST(TutorialTable, ChainsHoldEachStepOnce) {
    LogWatch log;
    // Rows 3, 2 and 1 stand in reverse, yet the steps must follow next_id. No row has the id 77,
    // so that chain just ends at "c".
    auto table = ReadTable<TutorialTable>(R"([
        {"id": 3, "target_type_01": 1, "target_name_01": "c", "next_id": 77},
        {"id": 2, "target_type_01": 1, "target_name_01": "b", "next_id": 3},
        {"id": 1, "target_type_01": 1, "target_name_01": "a", "next_id": 2},
        {"id": 4, "target_type_01": 1, "target_name_01": "d", "next_id": 5},
        {"id": 5, "target_type_01": 1, "target_name_01": "e", "next_id": 4}])");
    EXPECT_EQ(Steps(table.Get(1)), "a b c");
    EXPECT_EQ(Steps(table.Get(2)), "b c");
    // Rows 4 and 5 continue each other. Each walk stops on returning to its start, so neither list
    // repeats a step.
    EXPECT_EQ(Steps(table.Get(4)), "d e");
    EXPECT_EQ(Steps(table.Get(5)), "e d");
    ASSERT_EQ(log.lines.size(), 2u);
    EXPECT_EQ(log.lines[0].text, "Tutorial: the tutorials that continue 4 lead back to 4");
}

class Tutorials : public testing::Test {
protected:
    // Row 4 comes first in quest 8 but has no steps, and row 7 has no quest_id, so its quest stays
    // 0.
    const TutorialTable table = ReadTable<TutorialTable>(R"([
        {"id": 1, "quest_id": 7, "type": 1, "start_flag_type": 6, "varify": "11"},
        {"id": 2, "quest_id": 7, "type": 1, "start_flag_type": 6, "varify": "12", "target_type_01": 1},
        {"id": 3, "quest_id": 7, "type": 1, "start_flag_type": 6, "varify": "13", "target_type_01": 1},
        {"id": 4, "quest_id": 8, "type": 0},
        {"id": 5, "quest_id": 8, "type": 1, "start_flag_type": 2, "target_type_01": 1},
        {"id": 6, "quest_id": 8, "type": 2, "target_type_01": 1},
        {"id": 7, "type": 0, "target_type_01": 1}])");
};

TEST_F(Tutorials, AreFoundByTrigger) {
    EXPECT_EQ(table.GetInBattleData(7, TutorialTriggerType::OnCutsceneSkillComplete)->Index, 2);  // the first has no steps
    EXPECT_FALSE(table.GetInBattleData(7, TutorialTriggerType::OnBattleStart));
    EXPECT_EQ(table.GetInBattleDataWithVarify(7, TutorialTriggerType::OnCutsceneSkillComplete, "13")->Index, 3);
    // The whole string must match: "1" is only the beginning of "11", "12" and "13".
    EXPECT_FALSE(table.GetInBattleDataWithVarify(7, TutorialTriggerType::OnCutsceneSkillComplete, "1"));
    EXPECT_EQ(table.GetAfterBattleData(7)->Index, 7);
    // Row 4 fails for its lack of steps, row 2 for its type.
    EXPECT_FALSE(table.GetAfterBattleData(4));
    EXPECT_FALSE(table.GetAfterBattleData(2));
    EXPECT_EQ(table.GetEnterQuestInfoData(8)->Index, 6);
    EXPECT_TRUE(table.CheckInBattleTutorial(7));
    EXPECT_FALSE(table.CheckInBattleTutorial(8));  // the quest's first one decides
    EXPECT_FALSE(table.CheckInBattleTutorial(9));
    EXPECT_EQ(table.GetTutorialByQuestId(8).size(), 3u);
}

TEST_F(Tutorials, FindingAnAfterBattleTutorialCreatesTheManager) {
    // Quest 7 must be searched first, because the successful search for quest 8 leaves a manager
    // behind.
    EXPECT_EQ(table.FindAfterBattleTutorial(7), 0);
    EXPECT_FALSE(TutorialManager::CheckExist());
    // Row 4 counts here even without steps, unlike in GetAfterBattleData.
    EXPECT_EQ(table.FindAfterBattleTutorial(8), 4);
    EXPECT_TRUE(TutorialManager::CheckExist());
}

}  // namespace
}  // namespace game
