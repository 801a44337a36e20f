/*
 * Checks two arena rules: how the robbed amount follows from score gap and level, and when the
 * lobby considers a goalkeeper due.
 */
#include "game/competitive/arena/ui_pvp_lobby.h"
#include "game/ui/test_screens.h"

namespace game {
namespace {

using ArenaTest = ScreensTest;

TEST_F(ArenaTest, TheRobbedAmountDependsOnTheScoreGapAndRoundsToEven) {
    GameTable::FillTable("Character", R"([{"id": 1, "pvp": 101}, {"id": 2, "pvp": 103}])");
    GameTable::FillTable("Parameter", R"([{"id": "PVP_STANDARD_1", "value": 50}, {"id": "PVP_STANDARD_2", "value": -50},
        {"id": "PVP_RESOURCE_1", "value": 1}, {"id": "PVP_RESOURCE_2", "value": 0.5}, {"id": "PVP_RESOURCE_3", "value": 0}])");
    // With an own score of 100, a lead of 50 yields the full 101; 49 gives 50.5, rounded to 50;
    // and -49 gives 51.5, rounded to 52. A lead of exactly -50 already yields nothing, and level
    // 99 has no row, hence 0.
    const struct {
        int level, score, amount;
    } cases[] = {{1, 150, 101}, {1, 149, 50}, {2, 51, 52}, {2, 50, 0}, {99, 150, 0}};
    for (auto& c : cases) {
        PVPRankData opponent;
        opponent.level = c.level;
        opponent.rankScore = c.score;
        EXPECT_EQ(ArenaUtils::RobbingAmount(opponent, 100), c.amount) << c.score;
    }
}

TEST_F(ArenaTest, AGoalkeeperIsDueUntilItIsOnOffer) {
    auto& pvp = ArenaUtils::Pvp();  // in tier 5, which ends at 600 and has a goalkeeper
    EXPECT_FALSE(UIPVPLobby::CheckGoalKeeper());
    pvp.rankData.rankScore = 600;
    EXPECT_TRUE(UIPVPLobby::CheckGoalKeeper());
    pvp.matchList.at(0)->rankData->userId = "10005";
    EXPECT_FALSE(UIPVPLobby::CheckGoalKeeper());
    pvp.matchList.clear();
    EXPECT_TRUE(UIPVPLobby::CheckGoalKeeper());
}

}  // namespace
}  // namespace game
