#include "localserver/test_rules.h"

namespace localserver {
namespace {

class ArenaRulesTest : public RulesTest {
protected:
    ArenaRulesTest() {
        Player()["record"]["questMap"][Row("Quest", 500)["quest_id"].String()] = Json::List(3, true);
        Send(Cmd::MatchList, "1");  // draws opponents
    }
    Json& Standing() { return Player()["pvp"]["rankData"]; }
    Json Fight(std::size_t opponent, int status) {
        auto id = Player()["pvp"]["matchList"].All().at(opponent)["id"];
        return Send(Cmd::QuestResult, Json{{"QuestId", 500}, {"Status", status}, {"PvpMatchId", id}}.Text());
    }
};

TEST_F(ArenaRulesTest, OnlyTheFirstWinAgainstAnOpponentScores) {
    auto score = Standing()["rankScore"].Int();
    EXPECT_EQ(Fight(0, 0)["rankScore"].Int(), score);
    auto win = Fight(0, 1);
    EXPECT_GT(win["rankScore"].Int(), score);
    EXPECT_GT(win["DiffItemDetail"]["item"]["10007"].Int(), 0);  // arena coins
    Fight(0, 1);
    EXPECT_EQ(code, Code::RepeatOperation);
}

TEST_F(ArenaRulesTest, WonAttacksAreCountedForAWeek) {
    EXPECT_GT(Fight(0, 1)["weeklyAttackWin"].Int(), 1);
    now += week;
    Send(Cmd::GetUserData);
    EXPECT_EQ(Fight(0, 1)["weeklyAttackWin"].Int(), 1);
}

TEST_F(ArenaRulesTest, TheProfileShowsTheMedalOfTheRank) {
    for (auto [score, medals] : {std::pair(0, "[]"), {1, "[4]"}, {5000, "[1]"}}) {
        Standing()["rankScore"] = score;
        EXPECT_EQ(Send(Cmd::GetUserData)["stats"]["badgeList"].Text(), medals) << score;
    }
}

TEST_F(ArenaRulesTest, OpponentsHaveThePowerOfTheLevelAtWhichTheyFight) {
    auto matches = Player()["pvp"]["matchList"].All();
    for (auto& report : Player()["pvp"]["defensesList"].All()) matches.push_back(report);
    for (auto& match : matches) {
        double power = 0;
        for (auto& hero : match["defenseData"]["enemyBattleUnits"]["heroes"].All()) {
            auto& unit = Row("BattleUnit", hero["cardId"]);
            power += GradeRow(unit["color"].Int(), unit["star"].Int())["character_color"].Number() * 700;  // level 30
        }
        EXPECT_NEAR(double(match["defenseData"]["cardDeckScore"].Int()), power, 10);
    }
}

TEST_F(ArenaRulesTest, TheLeaderboardShowsThePlayersDefense) {
    Standing()["rankStar"] = 6;  // with the second map
    Send(Cmd::ChgDeckCard, R"("402", {"heroes": ["h12", "", "h14"], "soldiers": []}, {})");
    auto ladder = Send(Cmd::GetPvp)["top1"];
    auto own = std::ranges::find_if(ladder.All(), [&](auto& entry) { return entry["rankData"]["userId"] == Player()["userId"]; });
    ASSERT_NE(own, ladder.All().end());
    EXPECT_EQ((*own)["defenseData"]["enemyBattleUnits"]["heroes"].All().size(), 2u);
    EXPECT_GT((*own)["defenseData"]["cardDeckScore"].Int(), 0);
}

TEST_F(ArenaRulesTest, AGoalkeeperGuardsThePromotion) {
    Standing()["rankStar"] = 5;
    Standing()["rankScore"] = 599;
    EXPECT_EQ(Fight(0, 1)["rankStar"].Int(), 5);
    EXPECT_EQ(Send(Cmd::MatchList, "3")["matchList"].All().at(0)["rankData"]["userId"].String(), "10005");
    EXPECT_EQ(Fight(0, 1)["rankStar"].Int(), 6);
    EXPECT_EQ(Send(Cmd::ReceiveBadgeReward, "10, 7006")["diffItems"]["102"].Int(), 60);
    EXPECT_EQ(CodeOf(Cmd::ReceiveBadgeReward, "10, 7006"), Code::RepeatOperation);
    EXPECT_EQ(CodeOf(Cmd::ReceiveBadgeReward, "10, 7007"), Code::CareerQuestNotFinish);
}

TEST_F(ArenaRulesTest, ABossMilestoneIsPaidOnce) {
    Player()["worldBoss"]["worldbossList"].All().at(0)["totalDamage"] = 0;
    Edit().Grant(items::energy, 50);
    auto hit = [&] { return Send(Cmd::QuestResult, R"({"QuestId": 4201, "UnitDmgList": [{"total": 4000}, {"total": 7000}]})"); };
    EXPECT_EQ(hit()["DiffItemDetail"]["item"]["101"].Int(), 1000 + 100);  // with the subscription's tenth
    auto second = hit();
    EXPECT_EQ(second["DiffWorldBossData"]["totalDamage"].Int(), 22000);
    EXPECT_FALSE(second["DiffItemDetail"]["item"].Has("101"));
    auto stronger = Send(Cmd::QuestResult, R"({"QuestId": 4202, "UnitDmgList": [{"total": 1}]})");
    EXPECT_EQ(stronger["DiffItemDetail"]["item"]["101"].Int(), 1100) << "each level has its own milestones";
}

TEST_F(ArenaRulesTest, RanksAreRewarded) {
    auto mails = [this] { return Send(Cmd::GetUserData)["mailbox"]["mailMap"].Entries().size(); };
    auto before = mails();
    Send(Cmd::PvpLeaderboardReward);
    EXPECT_EQ(CodeOf(Cmd::PvpLeaderboardReward), Code::TimeError);
    now += week;
    EXPECT_EQ(mails(), before + 1) << "for the world boss";
    EXPECT_EQ(Send(Cmd::PvpLeaderboardReward)["CollectList"]["102"].Int(), 300 + 50) << "for rank and tier";

    Standing()["rankScore"] = IntParameter("PVP_SCORE_LIMIT");
    Send(Cmd::GetUserData);
    std::int64_t earned = 0;
    for (int i = 0; i < 24; ++i) {
        now += hour;
        earned += Send(Cmd::PvpLeaderboardReward)["CollectList"]["102"].Int();
    }
    EXPECT_EQ(earned, 500 + 50) << "in the Throne League, for a day";
}

TEST_F(ArenaRulesTest, EachWeeksRewardWaitsWholeEvenInTheThroneLeague) {
    Send(Cmd::GetUserData);
    Send(Cmd::PvpLeaderboardReward);
    for (int weeks = 0; weeks < 2; ++weeks) {
        now += week;
        Send(Cmd::GetUserData);
    }
    Standing()["rankScore"] = IntParameter("PVP_SCORE_LIMIT") - 1;
    Fight(0, 1);
    EXPECT_EQ(Send(Cmd::PvpLeaderboardReward)["CollectList"]["102"].Int(), 2 * (500 + 50));
}

}  // namespace
}  // namespace localserver
