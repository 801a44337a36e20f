#include "localserver/test_rules.h"

namespace localserver {
namespace {

using BadgeRulesTest = RulesTest;

TEST_F(BadgeRulesTest, AnAchievedLevelIsPaidOnce) {
    Player()["record"]["badgeMap"]["4"] = Json::Read(R"({"recordMap": {"6011": 100, "6012": 100, "6013": 100}})");
    auto reward = Send(Cmd::ReceiveBadgeReward, "4, 6011")["diffItems"]["102"].Int();
    EXPECT_GT(reward, 0);
    EXPECT_EQ(CodeOf(Cmd::ReceiveBadgeReward, "4, 6011"), Code::RepeatOperation);
    EXPECT_EQ(CodeOf(Cmd::ReceiveBadgeReward, "4, 6013"), Code::CareerQuestNotFinish);

    auto rest = Send(Cmd::ReceiveBadgeReward, "4");
    EXPECT_EQ(rest["diffItems"]["102"].Int(), reward);
    EXPECT_EQ(rest["score"]["0"].Int(), 30);
    EXPECT_EQ(CodeOf(Cmd::ReceiveBadgeReward, "4"), Code::RepeatOperation);
}

}  // namespace
}  // namespace localserver
