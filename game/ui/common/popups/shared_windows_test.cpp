/*
 * Tests the shared windows through the fetched screens: they send events, click and step time,
 * then check visible texts, active objects and how often callbacks ran. The fixture's counters
 * catch callbacks that run twice or not at all. The tests depend on timing, so the number of
 * seconds stepped between two checks is part of what they verify.
 */
#include "game/shell/ui_root.h"
#include "game/ui/common/menus/ui_system_alarm.h"
#include "game/ui/common/notices/notice_line.h"
#include "game/ui/common/notices/notice_windows.h"
#include "game/ui/common/popups/ui_combat_power_up.h"
#include "game/ui/common/popups/ui_get_reward_bubble.h"
#include "game/ui/common/popups/ui_item_check_box.h"
#include "game/ui/common/popups/ui_item_replace.h"
#include "game/ui/common/popups/ui_player_level_up.h"
#include "game/ui/common/tips/tip_item.h"
#include "game/ui/common/tips/tip_message.h"
#include "game/ui/common/tips/ui_tip.h"
#include "game/ui/progression/news/ui_news_ticker.h"
#include "game/ui/test_screens.h"

namespace game {

namespace {

class SharedWindowTest : public ScreensTest {
protected:
    // Keeps a reference to the counter, so callers pass members of the fixture, which outlive the
    // statement that makes the callback.
    Action<> Count(int& calls) {
        return {this, [&calls] { ++calls; }};
    }
    int confirmed = 0, closed = 0;
};

TEST_F(SharedWindowTest, GuideListsOnlyValidSources) {
    auto& tip = Fetch<UITip>(UITip::AssetName_Item);
    // Both errors come from the fourth case, where only gacha yields a label. The other entries
    // that yield none, such as temple, have no error declared.
    log.ExpectError("mart_1_999");
    log.ExpectError("mart_0_x");
    const std::pair<const char*, std::vector<std::string>> cases[] = {{" pvp;mart_0_3 ", {"cha_ne_301", "2038"}},
                                                                      {"pvp; temple", {"cha_ne_301"}},
                                                                      {"mart_0_9;mart_1_1;mart_7_1", {"2036", "shop_1"}},
                                                                      {"mart_1_999;mart_0_x;gacha", {"208"}},
                                                                      {"", {}}};
    for (auto& [guide, labels] : cases) {
        // A copy, so that changing Guide leaves the row in the game table as it was.
        auto item = MakeShared<ItemData>(*GameTable::ItemData(1001));
        item->Guide = guide;
        UITip::OpenItem(item);
        std::vector<std::string> shown, expected;
        for (auto* entry : tip.GetObject().GetAllInChildren<TipItemGuideEntry>(false))
            shown.push_back(TextIn(*entry, "nameText"));
        for (auto& id : labels) expected.push_back(Game::GetMessage(id));
        EXPECT_EQ(shown, expected) << guide;
    }
}

TEST_F(SharedWindowTest, AlarmsWaitForAPauseAndPlayOneAtATime) {
    auto& bar = Fetch<UISystemAlarm>();
    bar.Open();
    auto banners = [&] { return bar.GetObject().GetAllInChildren<SystemAlarmBanner>(false); };
    // A time scale of 0 is the pause: the alarms must be kept, not shown and not lost.
    Engine::TimeManager()->SetGlobalTimeScale(0);
    // Both values exceed the 32-bit range, so the text checks also prove that the amount stays 64
    // bits wide.
    for (std::int64_t milestone : {5'000'000'000, 6'000'000'000})
        Game::EventManager().SendEvent(EUIEvent::WorldBossMilestone, milestone);
    StepFrames(0.5);
    EXPECT_TRUE(banners().empty());

    Engine::TimeManager()->SetGlobalTimeScale(1);
    StepFrames(0.5);
    ASSERT_EQ(banners().size(), 1u);
    EXPECT_EQ(TextIn(*banners()[0], "contentText"), "5000000000");
    // 3.5 seconds after the pause the first banner must have gone and the second taken its place,
    // still one at a time.
    StepFrames(3);
    ASSERT_EQ(banners().size(), 1u);
    EXPECT_EQ(TextIn(*banners()[0], "contentText"), "6000000000");
    StepFrames(3);
    EXPECT_TRUE(banners().empty());
}

TEST_F(SharedWindowTest, AnInterruptedNoticeIsShownAgain) {
    auto& ticker = Fetch<UINewsTicker>();
    auto& alarms = Fetch<UISystemAlarm>();
    ticker.Open();
    alarms.Open();
    // Steps half a second before it looks, so each check also moves the show forward.
    auto news = [&] {
        StepFrames(0.5);
        return ticker.GetObject().Find("normalMessage")->ActiveSelf();
    };
    ticker.SetNormalMessage("news");
    EXPECT_TRUE(news());
    Game::EventManager().SendEvent(EUIEvent::WorldBossMilestone, std::int64_t(5));
    EXPECT_TRUE(news());
    EXPECT_TRUE(alarms.GetObject().GetAllInChildren<SystemAlarmBanner>(false).empty()) << "it waits for the news to end";

    auto& urgent = Fetch<UICombatPowerUp>();
    // Another window takes the notice line, which must cut the news off at once; after the release
    // the news has to come back.
    NoticeLine::Take(urgent, {});
    EXPECT_FALSE(news());
    NoticeLine::Release(urgent);
    StepFrames(4);  // the alarm may come first
    EXPECT_TRUE(news());
}

TEST_F(SharedWindowTest, EveryFixedTipHasItsTextsAndLongOnesScroll) {
    auto& tip = Fetch<UITip>(UITip::AssetName_Message);
    for (auto type : EnumUtils::AllValues<ETipMessage>()) UITip::OpenMessage(type);
    EXPECT_FALSE(Part(tip, "scroll").Get<Image>()->RaycastTarget());
    // Sixty line breaks make 61 lines, enough to overflow, and the scroll area must then receive
    // pointer input.
    UITip::OpenMessageDirect("title", std::string(60, '\n') + "end");
    EXPECT_EQ(tip.message->PreferredHeight(), 980);
    EXPECT_TRUE(Part(tip, "scroll").Get<Image>()->RaycastTarget());
}

TEST_F(SharedWindowTest, RewardsConfirmOnceAndLeaveNothingBehind) {
    auto& popup = Fetch<UIItemCheckBox>();
    auto& anchor = UIRoot::Instance()->RewardGoalAnchor().GetObject();
    log.ExpectError("424242");
    // The unknown item 424242 is logged and dropped, so four entries leave three rewards.
    popup.Set("title", {{101, 5}, {424242, 1}, {22001, 1}, {15031, 2}}, Count(confirmed), true);
    EXPECT_EQ(popup.AllRewards().size(), 3u);
    popup.Open(Count(closed));
    popup.GetBackButtonClick();
    EXPECT_EQ(confirmed, 0) << "still opening";
    StepFrames(0.5);
    // Two back clicks and a Close in a row must still count as one confirmation and one close.
    popup.GetBackButtonClick();
    popup.GetBackButtonClick();
    popup.Close();
    EXPECT_EQ(anchor.Children().size(), 3u + 5);

    // Refills the window while the rewards of the first show are still at the anchor; they must be
    // gone after 2.1 seconds, and confirmed must stay at 1.
    popup.Set("again", {{102, 1}}, {}, false);
    StepFrames(2.1);
    EXPECT_EQ(std::pair(confirmed, closed), std::pair(1, 1));
    EXPECT_TRUE(anchor.Children().empty());

    auto& scroll = *Part(popup, "scroll").Get<ScrollView>();
    EXPECT_FALSE(scroll.vertical);
    // One entry fits without scrolling, six do not.
    popup.Set("list", "", std::vector<ItemCount>(6, {102, 1}), {}, false);
    EXPECT_TRUE(scroll.vertical) << "the window is one row high";
}

TEST_F(SharedWindowTest, ReplacementIsRoundedUpPerItemAndNeedsFreeDiamonds) {
    auto& popup = Fetch<UIItemReplace>();
    auto& confirm = *Part(popup, "confirmBtn").Get<NorvaneButton>();
    // The 1.5 is rounded up to 2, and 2 + 11 = 13. A floating-point error just above 11 would
    // round up to 12 and give 14.
    popup.Set({{1001, 3}, {1002, 10}}, Count(confirmed));  // 1.5 and exactly 11
    EXPECT_EQ(TextIn(popup, "costText"), "13");
    popup.Open();
    Click(confirm);
    // The second click must not confirm again.
    Click(confirm);
    EXPECT_EQ(confirmed, 1);

    // At half a diamond each, 2n + 1 items cost n + 0.5, rounded up to n + 1. With 100 free
    // diamonds, 201 items cost 101, one too many.
    popup.Set({{1001, 2 * int(Game::PlayerData()->items->DiamondFree()) + 1}}, Count(confirmed));
    popup.Open();
    Click(confirm);
    EXPECT_EQ(TopBox(), Game::GetMessage("1511"));
    EXPECT_EQ(confirmed, 1);
}

TEST_F(SharedWindowTest, BubbleTakesItsAmountAndClosesOnce) {
    auto& bubble = Fetch<UIGetRewardBubble>();
    UIGetRewardBubble::AddReward({{"KEY", 20}});
    // Amounts under the same key add up, hence the +50 below.
    UIGetRewardBubble::AddReward({{"KEY", 30}});
    bubble.Open("KEY", Count(closed));
    StepFrames(0.6);
    EXPECT_EQ(TextIn(bubble, "rewardValueText"), "+50");
    EXPECT_FALSE(UIGetRewardBubble::HasReward("KEY"));
    bubble.GetBackButtonClick();
    // Long enough for the rest of the show to have run, which must not call back a second time.
    StepFrames(3);
    EXPECT_EQ(closed, 1);
    EXPECT_FALSE(bubble.GetObject().IsActive());
}

TEST_F(SharedWindowTest, LevelUpUnblocksEvenIfItsPowerRequestIsDropped) {
    auto& popup = Fetch<UIPlayerLevelUp>();
    WithScreen<UICombatPowerUp>([] {});
    popup.Init(1, 2);
    popup.Open(Count(closed));
    StepFrames(0.9);
    EXPECT_TRUE(Part(popup, "block").ActiveSelf());
    StepFrames(0.6);
    // UICombatPowerUp does not call back when it has nothing to show, so the block must lift
    // without waiting for it.
    EXPECT_FALSE(Part(popup, "block").ActiveSelf());
    popup.CloseAtOnce();
    EXPECT_EQ(closed, 1);
}

TEST_F(SharedWindowTest, InputReturnsIfANoticeVanishesEarly) {
    auto& notice = Fetch<UINoticePvpGoalkeeper>();
    notice.Open();
    // The show lasts two seconds, so the window is hidden in the middle of it.
    StepFrames(0.5);
    EXPECT_FALSE(EventSystem::enabled);
    notice.GetObject().SetActive(false);
    StepFrame();
    EXPECT_TRUE(EventSystem::enabled);
}

}  // namespace

}  // namespace game
