#include "framework/core/time/date_time_utils.h"
#include "game/player/records/games/player_chicken_burn.h"
#include "game/player/records/games/player_chicken_racing.h"
#include "game/player/records/games/player_island.h"
#include "game/test_game.h"

namespace game {
namespace {

class SmallGamesTest : public GameTest {};

TEST_F(SmallGamesTest, BetsLastUntilSixInTheMorning) {
    const DateTime five59(2027, 3, 10, 5, 59), six(2027, 3, 10, 6), six01(2027, 3, 10, 6, 1);
    struct {
        DateTime bet, back;
        int chicken;
    } cases[] = {{five59, six, 0}, {six01, five59 + TimeSpan::Days(1), 3}, {six01, six + TimeSpan::Days(1), 0}};
    for (auto& [bet, back, chicken] : cases) {
        Player(R"({"userId": "u1"})");
        DateTimeUtils::SetTimeZone(9);
        DateTimeUtils::SetServerTimeCorrection(DateTimeUtils::DataTimeLocalToUnix(bet));
        PlayerChickenRacing::UpdateBetCacheDic(2, 3, 500);
        Player(R"({"userId": "u1"})");  // a token refresh replaces the player
        PlayerChickenRacing::LoadPlayerChickenRacingCache();
        EXPECT_EQ(PlayerChickenRacing::GetBetCache(2).amount, 500);
        PlayerChickenRacing::SavePlayerChickenRacingCache();

        Game::ClearData();
        Player(R"({"userId": "u1"})");
        DateTimeUtils::SetServerTimeCorrection(DateTimeUtils::DataTimeLocalToUnix(back));
        PlayerChickenRacing::LoadPlayerChickenRacingCache();
        EXPECT_EQ(PlayerChickenRacing::GetBetCache(2).chickenId, chicken) << ToText(back);
        Game::ClearData();
    }
}

TEST_F(SmallGamesTest, ARaceWithoutABetIsOpen) {
    PlayerChickenRacing racing;
    FromJson(R"({"chickenRacingList": [{"chickens": [{"id": 1}, {"id": 2}]}, {"bet": 1, "amount": 5, "rankDic": {"1": 2}}]})",
             racing);
    EXPECT_TRUE(racing.CheckChickenRacingEntry());
    EXPECT_FALSE(racing.hasBet(1));
    EXPECT_TRUE(racing.hasBet(2));
    EXPECT_FALSE(racing.hasBet(3));
    PlayerChickenRacing::UpdateBetCacheDic(1, 2, 50);
    EXPECT_TRUE(racing.hasBet(1));
    EXPECT_FALSE(racing.hasStarted(1));
}

TEST_F(SmallGamesTest, ResultsReplaceThoseOfTheirClass) {
    log.ExpectError("ChickenBurn has no class");
    PlayerChickenBurn burn;
    FromJson(R"({"chickenBurnList": [{"score": 1}, {"score": 2}]})", burn);
    auto result = MakeShared<ChickenBurnData>(ChickenBurnData{.score = 9});
    burn.UpdateChickenBurnList(2, result);
    burn.UpdateChickenBurnList(1, nullptr);
    for (int missing : {0, 3}) burn.UpdateChickenBurnList(missing, result);
    EXPECT_EQ(burn.GetChickenBurnData(1)->score, 1);
    EXPECT_EQ(burn.GetChickenBurnData(2), result);
    EXPECT_EQ(log.Count(LogLevel::Error), 2);
}

TEST_F(SmallGamesTest, IslandResumesAtTheFirstFloorWithoutAnExit) {
    for (auto [floors, current] : {std::pair(R"({})", 0),
                                   {R"({"1": {"node_3": 7}})", 1},
                                   {R"({"1": {"node_3": 7}, "2": {}, "3": {}})", 2},
                                   {R"({"1": {"node_3": 7}, "2": {"node_7": 7}, "3": {"node_1": 6}})", 3}}) {
        PlayerIsland island;
        FromJson(std::string(R"({"map": )") + floors + "}", island);
        EXPECT_EQ(island.GetCurrentFloorIndex(), current) << floors;
    }
}

}  // namespace
}  // namespace game
