#include "localserver/test_rules.h"

namespace localserver {
namespace {

class ClanRulesTest : public RulesTest {
protected:
    std::int64_t BossEnd() { return std::as_const(Player())["clan"]["boss"]["closeTime"].Int(); }
};

TEST_F(ClanRulesTest, AMemberCannotRunTheClan) {
    std::pair<Cmd, const char*> cases[] = {{Cmd::QuitClan, "1"},
                                           {Cmd::AuditMember, R"(2, "")"},
                                           {Cmd::ExpelMember, R"("u3101")"},
                                           {Cmd::ChangeLeader, R"("u3101")"},
                                           {Cmd::SubLeader, R"("u3101")"},
                                           {Cmd::EditClan, R"("editPost", "hello")"}};
    for (auto [command, parameters] : cases) EXPECT_EQ(CodeOf(command, parameters), Code::ClanPermissionError) << int(command);
}

TEST_F(ClanRulesTest, AnApplicationIsAcceptedAfterAWhile) {
    account = "newcomer";
    EXPECT_EQ(Send(Cmd::JoinClan, R"(1, "c13")")["status"].Int(), 1);
    EXPECT_EQ(CodeOf(Cmd::GetClan), Code::NotClanMember);
    now += 10 * minute;
    auto joined = Send(Cmd::GetClan);
    EXPECT_EQ(joined["clanInfo"]["headcount"].Int(), 5);
    EXPECT_EQ(joined["clanBoss"]["endTime"].Int(), NextWeek(now));
}

TEST_F(ClanRulesTest, AFounderPaysAndCanLeaveOnlyAfterHandingOver) {
    Send(Cmd::QuitClan, "0");
    auto diamonds = Amount(items::diamond);
    EXPECT_EQ(CodeOf(Cmd::CreateClan, R"("참나무 방패", 0)"), Code::UserExistError);
    auto uid = Send(Cmd::CreateClan, R"("Lanterns", 0)")["clan"]["uid"];
    EXPECT_EQ(Amount(items::diamond), diamonds - Row("Charge", "CLAN_CREATE")["value"].Int());
    EXPECT_EQ(CodeOf(Cmd::EditClan, R"("editSymbol", "[1")"), Code::ParameterError);
    EXPECT_EQ(CodeOf(Cmd::EditClan, R"("editPost", "Ask the admin")"), Code::Success);
    EXPECT_EQ(CodeOf(Cmd::QuitClan, "0"), Code::ClanLeaderQuitError);
    Send(Cmd::ChangeLeader, R"("u4004")");
    EXPECT_EQ(CodeOf(Cmd::QuitClan, "0"), Code::Success);
    EXPECT_EQ(Send(Cmd::SearchClan, uid.Text())["clan"]["leaderData"]["userid"].String(), "u4004");
}

TEST_F(ClanRulesTest, ChangingClansRestoresNeitherDonationsNorRewards) {
    for (int i = 0; i < 2; ++i) EXPECT_EQ(CodeOf(Cmd::ClanDonate, R"("CLAN_DONATE_1")"), Code::Success);
    EXPECT_EQ(CodeOf(Cmd::ReceiveClanReward, "3052"), Code::Success);
    EXPECT_EQ(CodeOf(Cmd::ReceiveClanReward, "3054"), Code::NotCorrect);
    Send(Cmd::QuitClan, "0");
    Send(Cmd::JoinClan, R"(1, "c16")");
    EXPECT_EQ(CodeOf(Cmd::ClanDonate, R"("CLAN_DONATE_1")"), Code::LimitError);
    EXPECT_EQ(CodeOf(Cmd::ReceiveClanReward, "3052"), Code::RepeatOperation);
}

TEST_F(ClanRulesTest, BossDamageCountsForTheClanUntilThePeriodEnds) {
    Send(Cmd::QuestStart, R"({"QuestId": 4501})");
    auto result = Send(Cmd::QuestResult, R"({"QuestId": 4501, "UnitDmgList": [{"total": 400000}]})");
    EXPECT_EQ(result["DiffClanDmg"].Int(), 1'040'000);
    EXPECT_EQ(result["DiffRewardIdList"].All().size(), 3u);
    EXPECT_EQ(CodeOf(Cmd::ReceiveClanReward, "3054"), Code::Success);
    now = BossEnd();
    EXPECT_EQ(CodeOf(Cmd::ReceiveClanReward, "3051"), Code::NotCorrect);
}

TEST_F(ClanRulesTest, DamageToAFormerBossUnlocksNothingInAFormerClan) {
    Send(Cmd::QuitClan, "0");
    now = BossEnd();
    Send(Cmd::JoinClan, R"(1, "c7")");
    now += 10 * minute;
    EXPECT_EQ(Send(Cmd::GetClan)["clanInfo"]["headcount"].Int(), 6);
    EXPECT_EQ(CodeOf(Cmd::ReceiveClanReward, "3051"), Code::NotCorrect);
}

TEST_F(ClanRulesTest, TheOtherMembersFightEveryBoss) {
    std::pair<Cmd, const char*> clans[] = {{Cmd::JoinClan, R"(1, "c11")"}, {Cmd::CreateClan, R"("Lanterns", 0)"}};
    for (auto [enter, parameters] : clans) {
        Send(Cmd::QuitClan, "0");
        EXPECT_EQ(CodeOf(enter, parameters), Code::Success);
        now = BossEnd();
        EXPECT_EQ(CodeOf(Cmd::ReceiveClanReward, "3051"), Code::NotCorrect) << parameters;
        now = BossEnd() - day;
        EXPECT_EQ(CodeOf(Cmd::ReceiveClanReward, "3051"), Code::Success) << parameters;
    }
}

}  // namespace
}  // namespace localserver
