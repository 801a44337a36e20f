#include "localserver/test_rules.h"

namespace localserver {
namespace {

class IslandRulesTest : public RulesTest {
protected:
    static constexpr int points = 10030;

    Json Flip(int floor, int block) { return Send(Cmd::GetIslandReward, std::to_string(floor) + "," + std::to_string(block)); }
};

TEST_F(IslandRulesTest, AFloorHoldsEachRewardOnceAndItsExitOpensTheNext) {
    Flip(103, 1);
    EXPECT_EQ(code, Code::ParameterError);
    ASSERT_TRUE(Flip(102, 1)["map"].Has("103"));

    auto before = Amount(points);
    std::set<std::string> rewards;
    for (int block = 1; block <= 7; ++block) {
        const Json response = Flip(103, block);
        for (auto& [item, amount] : response["RewardList"].Entries()) rewards.insert(item);
    }
    EXPECT_EQ(rewards.size(), 7u);
    EXPECT_EQ(before - Amount(points), 7 * Row("ExploreReward", 103)["explore_count"].Int());
    Flip(103, 7);
    EXPECT_EQ(code, Code::RepeatOperation);
}

TEST_F(IslandRulesTest, WithoutPointsTheBlockStaysHidden) {
    Edit().Pay(points, Amount(points));
    Flip(102, 1);
    EXPECT_EQ(code, Code::NotEnoughItems);
    EXPECT_EQ(Player()["island"]["map"]["102"]["node_1"].Int(), 0);
}

TEST_F(IslandRulesTest, ANewWeekStartsTheNextGroupOnItsFirstFloor) {
    Player();
    now += week;
    Flip(201, 1);
    EXPECT_EQ(code, Code::Success);
    EXPECT_EQ(Player()["island"]["map"].Entries().size(), 1u);
}

}  // namespace
}  // namespace localserver
