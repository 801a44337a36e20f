#include "game/ui/progression/achievements/lord_achievement.h"
#include "game/ui/progression/books/ui_memoir.h"
#include "game/ui/progression/claims/ui_cycle_reward.h"
#include "game/ui/progression/lord/ui_lord.h"
#include "game/ui/progression/news/ui_announcement.h"
#include "game/ui/progression/news/ui_news_ticker.h"
#include "game/ui/progression/novice/novice_groups.h"
#include "game/ui/test_screens.h"

namespace game {

namespace {

class ProgressionTest : public ScreensTest {
protected:
    static PlayerRecords& Records() { return *Game::PlayerData()->records; }
};

TEST_F(ProgressionTest, AGuidedGroupIsFinishedOnceItsChestsAreCollected) {
    auto group = NoviceGroup::AllOf(ECareerQuestType::NoviceQuest).at(0);  // chests at positions 3 and 5
    const struct {
        std::vector<std::size_t> complete;
        std::vector<int> collected;
        bool waits, isFinished;
    } cases[] = {{{0, 1}, {}, false, false},
                 {{0, 3, 4}, {}, true, false},
                 {{0, 1, 2, 3, 4}, {2103}, true, false},
                 {{0, 1, 2, 3, 4}, {2103, 2105}, false, true}};
    for (auto& c : cases) {
        NoviceQuestData record;
        record.rewardList = c.collected;
        for (auto i : c.complete) record.recordMap[group.slots.at(i).quest->Id] = group.slots[i].quest->TargetCount;
        EXPECT_EQ(group.HasWaitingChest(record), c.waits);
        EXPECT_EQ(group.IsFinished(record), c.isFinished);
    }
}

TEST_F(ProgressionTest, TheDailyDotWaitsForPointsAndChests) {
    auto& daily = Records().dailyGiftMap;
    daily = {.recordMap = {{3001, 3}}, .rewardList = {}, .guideRewardList = {}, .ptList = {}};
    EXPECT_TRUE(UICycleReward::HasClaimable(ECareerQuestType::DailyMission));
    daily.ptList = {3001};
    EXPECT_TRUE(UICycleReward::HasClaimable(ECareerQuestType::DailyMission));
    daily.rewardList = {3001};
    EXPECT_FALSE(UICycleReward::HasClaimable(ECareerQuestType::DailyMission));
}

TEST_F(ProgressionTest, BadgesFollowProgressAndClaims) {
    auto& career = Records().badgeMap[EBadgeType::quest];
    career.recordMap = {{6011, 10}, {6012, 99}};
    auto levels = BuildBadgeRecords(EBadgeType::quest).At(1);
    EXPECT_TRUE(levels.at(0).IsClaimable());
    EXPECT_FALSE(levels.at(1).IsAchieved);
    EXPECT_FALSE(HasClaimableBadge(EBadgeType::quest, 2));
    career.rewardList = {6011};
    EXPECT_FALSE(levels[0].IsClaimable());

    Records().addItemMap = {{22011, 1}};
    for (auto weapons = BuildBadgeRecords(EBadgeType::weapon); auto& level : weapons.At(22))
        EXPECT_EQ(level.IsAchieved, level.Id == 22011);
}

TEST_F(ProgressionTest, TheMemoirOpensAtThePageReachedAndFollowsClearedQuests) {
    auto& window = Fetch<UIMemoir>();
    auto model = MakeShared<MemoirViewModel>();
    window.SetBindingViewModel(model);
    model->Init();
    auto quests = model->UnionData.Value().questList;
    auto firstSlot = [&] { return window.GetObject().GetInChildren<MemoirQuestGroupButton>()->Get<NorvaneButton>()->handlerId; };

    const struct {
        std::size_t cleared;
        int firstQuest;
    } cases[] = {{5, 610111}, {6, 610123}, {24, 610211}, {quests.size() / 5, 620111}, {quests.size(), quests.end()[-6].QuestId}};
    for (auto& c : cases) {
        for (std::size_t i = 0; i < c.cleared; ++i) FromJson("[true, false, false]", Records().questMap[quests[i].QuestId]);
        Game::EventManager().SendEvent(EUIEvent::QuestCleared);
        EXPECT_EQ(firstSlot(), c.firstQuest) << c.cleared;
    }
}

TEST_F(ProgressionTest, ClosingTheLordWindowStopsBuildingItsBadges) {
    auto& window = Fetch<UILord>();
    auto& page = *window.GetObject().GetInChildren<LordAchievement>();
    auto& lastList = page.GetObject().GetInChildren<LordAchievementBadgeRoot>()->GetObject();
    auto badgesAfterASecond = [&] {
        StepFrames(1);
        return lastList.GetAllInChildren<UIBadgeAchievement>().size();
    };
    page.Init();
    page.Dispose();
    EXPECT_EQ(badgesAfterASecond(), 0);
    page.Init();
    EXPECT_EQ(badgesAfterASecond(), LordAchievementBadgeRoot::GetBadgeRecords().size());
}

TEST_F(ProgressionTest, HidingTheTickerDoesNotCutOffTheNextMessage) {
    auto& ticker = Fetch<UINewsTicker>();
    ticker.Open();
    auto& text = *ticker.GetObject().Find("normalMessage")->GetInChildren<NorvaneText>();
    ticker.SetNormalMessage("first");
    ticker.SetNormalMessage("second");
    StepFrames(5);  // each takes about 7 seconds
    EXPECT_EQ(text.Text(), "first");
    ticker.HideAllMessage();
    StepFrames(5);
    EXPECT_EQ(text.Text(), "second");
    StepFrames(5);
    EXPECT_FALSE(text.GetObject().IsActive());
}

TEST(AnnouncementLinkText, OnlyUnderlinedHttpsAddressesBecomeLinks) {
    EXPECT_EQ(AnnouncementLinkText::WithLinks("<u>https://a.test</u> <u>ftp://b</u> https://c <u>https://d"),
              "<u><link=\"https://a.test\">https://a.test</link></u> <u>ftp://b</u> https://c <u>https://d");
}

}  // namespace

}  // namespace game
