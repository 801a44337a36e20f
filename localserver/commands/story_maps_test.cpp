#include "localserver/calendar.h"
#include "localserver/tables.h"
#include "localserver/test_rules.h"

namespace localserver {
namespace {

using StoryMapsTest = RulesTest;

TEST_F(StoryMapsTest, ANewcomerHasTheEnergyAndTheLevelForTwoChapters) {
    account = "new";
    int played = 0;
    for (auto& [id, quest] : Rows("Quest")) {
        if (auto chapter = quest["quest_group"].Int(); chapter != 101 && chapter != 102) continue;
        EXPECT_GE(Player()["stats"]["level"].Int(), quest["level"].Int() - 1) << id;
        auto response = Win(quest["id"]);
        ASSERT_EQ(code, Code::Success) << id;
        EXPECT_EQ(response["Bubble"].Has("RECOVER_MAP_SUCCESS"), id.ends_with("54")) << id;
        ++played;
    }
    EXPECT_EQ(played, 40);
}

TEST_F(StoryMapsTest, AHardVictorySecuresTheSameArea) {
    Player()["record"]["mainstoryMap"]["101"]["security"] = 80;
    EXPECT_GT(Win(110113)["DiffMainstoryData"]["101"]["security"].Int(), 80);
}

TEST_F(StoryMapsTest, TheLastStationOfAHardChapterShowsTheDiamondsForAllOfIt) {
    Player()["record"]["questMap"]["110153"] = Json::List(3, true);
    auto diamonds = Amount(items::diamond);
    auto response = Win(110154);
    EXPECT_EQ(Amount(items::diamond) - diamonds,
              response["Bubble"]["RECOVER_AREA_SUCCESS"].Int() + response["DiffItemDetail"]["bonus"]["102"].Int());
}

TEST_F(StoryMapsTest, OnlyClearedQuestsAreReviewedAndABossPaysOnce) {
    auto review = [this](const std::string& quest) {
        return Send(Cmd::QuestResult, R"({"Status": 1, "skip": true, "Review": true, "QuestId": )" + quest + "}");
    };
    review("10613");
    EXPECT_EQ(code, Code::NotCorrect);
    EXPECT_TRUE(review("10314")["Bubble"].Has("RECOVER_REVIEW_SUCCESS"));
    EXPECT_FALSE(review("10314")["Bubble"].Has("RECOVER_REVIEW_SUCCESS"));
    EXPECT_EQ(code, Code::Success);
}

TEST_F(StoryMapsTest, ACrumbPaysOnceAndOnlyInItsSlot) {
    Send(Cmd::GetUserData);
    Player()["starCrumb"]["crumbMap"] =
        Json::Read(R"({"6": {"101_01_01": 0}, "12": {"101_02_01": 0, "101_03_01": 0, "102_01_01": 0}})");
    EXPECT_EQ(CodeOf(Cmd::GetCrumbReward, R"("101_01_01", 6, false)"), Code::ExpiredError);
    EXPECT_EQ(Send(Cmd::GetCrumbReward, R"("101_02_01", 12, false)")["diffItems"]["101"].Int(), 200);
    EXPECT_EQ(CodeOf(Cmd::GetCrumbReward, R"("101_02_01", 12, false)"), Code::ExpiredError);
    EXPECT_EQ(Send(Cmd::GetCrumbReward, R"("101_03_01", 12, true)")["diffItems"]["101"].Int(), 400);
}

TEST_F(StoryMapsTest, TheVipBossRaisesSecurityOnceADayAndThenMoves) {
    Send(Cmd::GetUserData);
    now += day;  // the first day's boss comes from the template
    Send(Cmd::GetUserData);
    Player()["record"]["mainstoryMap"]["101"]["security"] = 80;
    const Json today = Player()["record"]["vipbossMap"]["101"]["questId"];
    EXPECT_GT(Win(today)["DiffMainstoryData"]["101"]["security"].Int(), 80);
    Win(today);
    EXPECT_EQ(code, Code::QuestCountLimit);

    now += day;
    Send(Cmd::GetUserData);
    EXPECT_NE(Player()["record"]["vipbossMap"]["101"]["questId"].Int(), today.Int());
    Win(today);
    EXPECT_EQ(code, Code::VipbossTimeError);
}

}  // namespace
}  // namespace localserver
