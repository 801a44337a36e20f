#include <set>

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

TEST_F(BadgeRulesTest, UpgradesReachEveryWeaponWithABadge) {
    std::set<std::int64_t> reached{22001, 23001, 24001};
    for (auto& [id, weapon] : Rows("Item")) reached.insert(weapon["info_01"].Int());
    for (auto& [id, weapon] : Rows("Item"))
        if (IsWeapon(weapon) && weapon.Has("group")) EXPECT_TRUE(reached.contains(weapon["id"].Int())) << id;
}

}  // namespace
}  // namespace localserver
