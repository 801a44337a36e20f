/*
 * Plays JSON replies to arena, temple and world war commands and checks the records they leave
 * behind. The constructor loads a player with known starting values, so that both a changed and a
 * kept value can be told apart. Within a test the replies build on each other, so their order
 * matters.
 */
#include "game/competitive/war_map/game_world_war_data.h"
#include "game/competitive/world_war_boss_rank_data.h"
#include "game/player/records/contests/player_pvp.h"
#include "game/player/records/contests/player_temple.h"
#include "game/player/records/contests/player_world_war.h"
#include "game/player/records/server_general_data.h"
#include "game/server/requests/quest_requests.h"
#include "game/server/requests/world_war_requests.h"
#include "game/server/responses/arena_responses.h"
#include "game/server/responses/temple_responses.h"
#include "game/server/responses/world_war_responses.h"
#include "game/server/server_api.h"
#include "game/server/test_commands.h"

namespace game {
namespace {

class ContestCommandsTest : public CommandsTest {
protected:
    ContestCommandsTest() {
        Player(R"({"items": {}, "record": {}, "worldwar": {"campId": 2}, "temple": {"buffColor": 3, "bufferList": [7]},
            "pvp": {"rankData": {"rankNumber": 30}, "defensesList": [{"id": "d1"}], "loseList": {"101": 5}}})");
    }
    static PlayerPVP& Pvp() { return *Game::PlayerData()->pvp; }
};

TEST_F(ContestCommandsTest, ArenaResponsesReplaceOnlyPresentFields) {
    Ask(ServerAPI::RequestGetPvp, {}, {R"({"rankData": {"rankNumber": 28}, "top1": [{"rankData": {"name": "Mina"}}],
        "DiffItemDetail": {"101": 2, "102": 3}})"});
    EXPECT_EQ(Pvp().rankData.rankNumber, 28);
    EXPECT_EQ(Pvp().defensesList.size(), 1u);
    // Item 101 goes from 5 to 5 + 2 = 7, and 102, which had no entry, starts at 3.
    EXPECT_EQ(Pvp().loseList, (OrderedMap<int, int>{{101, 7}, {102, 3}}));
    EXPECT_EQ(Game::ServerGeneralData()->pvpLeaderboardData.top1.at(0)->rankData.name, "Mina");

    Ask(ServerAPI::RequestMatchList, {}, {R"({"matchList": [{"id": "m1", "rankData": {}}, {"id": "m2"}]})"});
    // This reply has no rank number, so the 28 from the previous reply must stay.
    EXPECT_EQ(Pvp().rankData.rankNumber, 28);
    EXPECT_TRUE(Pvp().matchList.at(0)->rankData);
    EXPECT_FALSE(Pvp().matchList.at(1)->rankData);

    // The id d1 matches the defense loaded in the constructor, so that entry is updated in place
    // of adding a second one.
    Ask(ServerAPI::RequestDefenseReward, {}, {R"({"rankNumber": 27, "DiffMatchData": {"id": "d1", "reward": true}})"});
    EXPECT_EQ(Pvp().rankData.rankNumber, 27);
    EXPECT_TRUE(Pvp().defensesList.at(0)->reward);
}

TEST_F(ContestCommandsTest, ChoosingTempleBuffClearsTheOffer) {
    // The offer is cleared because an empty list was sent; buffColor is absent, so the starting 3
    // stays and reads as Blue.
    Ask(ServerAPI::RequestTempleOptBuff, {}, {R"({"bufferList": [], "buffList": [7]})"});
    auto& temple = *Game::PlayerData()->temple;
    EXPECT_EQ(temple.buffColor, ETempleBuffColor::Blue);
    EXPECT_TRUE(temple.bufferList.empty());
    EXPECT_EQ(temple.buffList, std::vector{7});
}

TEST_F(ContestCommandsTest, IgnoresCampIdZero) {
    Ask(ServerAPI::RequestWarPickData, {}, {R"({"campId": 0})"});
    EXPECT_EQ(Game::PlayerData()->worldwar->campId, 2);
    Ask(ServerAPI::RequestWarPickData, {}, {R"({"campId": 3})"});
    EXPECT_EQ(Game::PlayerData()->worldwar->campId, 3);
}

TEST_F(ContestCommandsTest, TileRequestCallsBackSynchronously) {
    bool called = false;
    ServerAPI::RequestGetTileData({}, {this, [&](DGetTile& tile) {
                                           called = true;
                                           EXPECT_EQ(tile.ReturnCode(), EReturnCodeCommon::RETURN_SUCCESS);
                                           EXPECT_FALSE(tile.matchData->rankData);
                                       }});
    // There is no wait before this check, so the callback must have run before the call returned.
    EXPECT_TRUE(called);
}

TEST_F(ContestCommandsTest, WarBossRankingShowsCampScores) {
    auto& war = Game::WorldWarData();
    war.UpdateBossMap(4201, 1, {5});
    war.CurGetWarDetailCache =
        Ask(ServerAPI::RequestGetWarDetail, {}, {R"({"timeNum": 4, "bossMap": {"4201": {"CampMap": {"2": {"score": 9}}}}})"});
    EXPECT_EQ(Game::WorldWarOverview()->timeNum, 4);
    war.UpdateBossMap(4201, 2, {5, 11});
    auto boss = war.CurGetWarDetailCache->GetWorldWarBossRankData(4201);
    EXPECT_NE(boss.m_Boss, nullptr);
    // The scores come from the later UpdateBossMap, which gives 5 for the left camp and 11 for the
    // right; the 9 in the reply is not shown.
    EXPECT_EQ(boss.m_LeftCampScore, 5);
    EXPECT_EQ(boss.m_RightCampScore, 11);
    EXPECT_TRUE(boss.RightWin());
    // An id without a boss gives a result with a null m_Boss, which callers have to test for.
    EXPECT_EQ(war.CurGetWarDetailCache->GetWorldWarBossRankData(1).m_Boss, nullptr);
}

}  // namespace
}  // namespace game
