/*
 * These tests run the battle's result, dialogue and target line widgets with simulated time, and
 * check the rounding of damage shares directly. The result tests go through ShowResult, which
 * opens the screen for a quest of the wanted type, and then inspect its parts by name. Tests that
 * provoke an error announce its text to the log beforehand.
 */
#include "game/battle/records/battle_result_data.h"
#include "game/battle/ui/dialogue/ui_dialog_bubble.h"
#include "game/battle/ui/info/damage_statistics.h"
#include "game/battle/ui/overlays/search_target_lines.h"
#include "game/battle/ui/result/ui_battle_result.h"
#include "game/ui/common/widgets.h"
#include "game/ui/test_screens.h"

namespace game {
namespace {

class BattleScreensTest : public ScreensTest {
protected:
    // The result is taken by value, so the quest id and derived fields are filled in on a copy.
    // The quest is the first of its type in the table, and at(0) throws if there is none.
    UIBattleResult& ShowResult(EQuestType type, BattleResultData result) {
        result.QuestId = GameTable::Quest->GetByType(type).at(0)->Index;
        result.ComputeDerivedFields();
        auto& screen = Fetch<UIBattleResult>();
        screen.Init(MakeShared<BattleResultData>(result), false);
        screen.Open();
        return screen;
    }

    static bool CanLeave(const UIBattleResult& screen) {
        return Part(screen, "closeButton").Get<NorvaneButton>()->Interactable();
    }
};

TEST_F(BattleScreensTest, AResultWaitsForTheDeferredNotice) {
    Action<> closeNotice;
    // The handler keeps the continuation instead of calling it, which holds the notice open until
    // the test closes it.
    Game::UpdateDelayShow({this, [&](Action<> next) { closeNotice = next; }});
    BattleResultData result;
    result.Status = BattleResultData::Won;
    auto& screen = ShowResult(EQuestType::Tower, result);
    StepFrames(5);
    // Calling closeNotice below needs the screen to have asked for the notice, hence an assertion
    // that ends the test.
    ASSERT_TRUE(closeNotice);
    EXPECT_FALSE(CanLeave(screen));
    closeNotice();
    StepFrames(0.5);
    EXPECT_TRUE(CanLeave(screen));
}

TEST_F(BattleScreensTest, AnUnknownMilestoneHidesTheReportButLetsThePlayerLeave) {
    log.ExpectError("987654");
    BattleResultData result;
    result.DropRewardList = {987654};
    auto& screen = ShowResult(EQuestType::WorldBossA, result);
    StepFrames(5);
    EXPECT_FALSE(Part(screen, "bossReport").IsActive());
    EXPECT_TRUE(CanLeave(screen));
}

TEST_F(BattleScreensTest, AMoneyDungeonShowsOnlyTheSurplusAsAnExtraReward) {
    auto& rates = *GameTable::ChallengeRewardData(GameTable::Quest->GetByType(EQuestType::Money).at(0)->Index);
    BattleResultData result;
    result.Status = BattleResultData::Won;
    result.SpendTime = 50;
    result.BuildingHpPercentMap = OrderedMap<std::string, float>{{"castle", 1}, {"tower01", 0.5f}, {"tower02", 0}};
    // Of the two towers, one at half and one at 0, the expected sum counts one. The 50 is the
    // SpendTime set above.
    int earned = rates.Guaranteed + rates.Tower + 50 * rates.QuestTime;
    result.ItemRewards = {{101, earned + 200}};
    auto slots = Part(ShowResult(EQuestType::Money, result), "challengeQuestReward").GetAllInChildren<ItemReward>(false);
    ASSERT_EQ(slots.size(), 2u);
    EXPECT_EQ(slots[0]->ItemAmount(), earned);
    EXPECT_EQ(slots[1]->ItemAmount(), 200);
}

TEST_F(BattleScreensTest, ADialogueWhoseNextLineIsMissingCloses) {
    log.ExpectError("987654");
    // The line is copied so that the changed successor doesn't reach the shared table.
    auto line = MakeShared<DialogData>(*GameTable::DialogData(100113));
    line->Next_A_Id = 987654;
    // The name holds markup and a placeholder. The expected text shows the bracket escaped and the
    // %n% left as it is, not replaced a second time.
    Game::PlayerData()->stats->name = "<b>%n%";
    bool closed = false;
    auto& dialogue = Fetch<UIDialogBubble>();
    dialogue.Set(line, /*isTutorial=*/false, /*clearCache=*/true, /*forceHideSkip=*/false);
    dialogue.Open({this, [&] { closed = true; }});
    StepFrames(1);
    EXPECT_NE(TextIn(dialogue, "textDialog").find("<lt>b>%n%"), std::string::npos);
    Click(dialogue, "closeBtn");
    StepFrames(1);
    EXPECT_TRUE(closed);
}

// The line gets its second target 1.5 into its life and is back in the pool 0.45 later, where unit
// 2 receives it. If the first fade and the second target each returned the line, the later return
// would deactivate it while unit 2 is using it.
TEST_F(BattleScreensTest, ANewTargetDuringTheFadeDoesNotPoolTheLineTwice) {
    auto& lines = Make<UIBattleSearchTargetLineController>(R"(<object class="UIBattleSearchTargetLineController">
        <object class="UIBattleSearchTargetLine" bind="UIBattleSearchTargetLineController.lineSample lineRenderer" omit="*"
                hidden="true"><LineRenderer/></object></object>)");
    lines.Init();
    auto& first = lines.Get(1);
    first.Set({}, {6, 0, 0}, true);
    StepFrames(1.5);
    lines.Get(1).Set({}, {3, 0, 0}, true);
    StepFrames(0.45);
    ASSERT_EQ(&lines.Get(2), &first);
    first.Set({}, {6, 0, 0}, false);
    StepFrames(0.4);
    EXPECT_TRUE(first.GetObject().IsActive());
}

TEST(DamageStatisticsTest, SharesRoundHalvesToEven) {
    using Board = UIBattleUnitDamageStatisticsBoard;
    // 1 of 8 is 12.5 percent and goes down to 12, while 7 of 8 is 87.5 and goes up to 88. A total
    // of 0 gives 0, and a total beyond the signed 32-bit range must still work.
    EXPECT_EQ(Board::Percentage(1, 8), 12);
    EXPECT_EQ(Board::Percentage(7, 8), 88);
    EXPECT_EQ(Board::Percentage(0, 0), 0);
    EXPECT_EQ(Board::Percentage(2'000'000'000, 4'000'000'000), 50);
}

}  // namespace
}  // namespace game
