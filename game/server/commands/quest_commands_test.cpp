#include "game/platform/analytics/test_milestones.h"
#include "game/player/records/belongings/player_buildings.h"
#include "game/player/records/contests/player_pvp.h"
#include "game/player/records/games/player_bow.h"
#include "game/player/records/games/player_chicken_burn.h"
#include "game/player/records/progress/player_record_cache.h"
#include "game/server/requests/quest_requests.h"
#include "game/server/responses/quest_responses.h"
#include "game/server/server_api.h"
#include "game/server/test_commands.h"

namespace game {
namespace {

class QuestCommandsTest : public CommandsTest {
protected:
    QuestCommandsTest() {
        GameTable::FillTable(
            "Quest",
            R"([{"id": 101, "type": 1, "quest_group": 1}, {"id": 102, "type": 1, "quest_group": 1}, {"id": 2301, "type": 23}, {"id": 500, "type": 5},
            {"id": 1701, "type": 17}, {"id": 1801, "type": 18}])");
        Player(R"({"record": {"questMap": {"101": [true, false, false]}, "mainstoryMap": {"102": {"security": 5}}},
            "stats": {}, "items": {}, "cards": {}, "buildings": {}, "pvp": {"rankData": {"rankScore": 7}}, "mailbox": {},
            "bow": {"bowList": [{}, {}]}, "chickenBurn": {"chickenBurnList": [{}], "chickenBurnScore": 9}})");
    }
    auto Start(int quest, const localserver::CommandResponse& reply) {
        return Ask(ServerAPI::RequestQuestStart, UQuestStart({.QuestId = quest, .BetNumber = 2}), reply);
    }
    auto End(int quest, int status, const localserver::CommandResponse& reply) {
        BattleResultData result;
        result.QuestId = quest;
        result.Status = status;
        return Ask(ServerAPI::RequestQuestResult, UQuestResult(result), reply);
    }
    static PlayerRecords& Records() { return *Game::PlayerData()->records; }
};

TEST_F(QuestCommandsTest, MergesBattleResult) {
    auto& board = Game::ServerGeneralData()->challengeLeaderboardData[EQuestType::Tower];
    FromJson(R"([{"rank": 1, "userId": "a", "score": 100000}, {"rank": 2, "userId": "b", "score": 99}])", board);
    EXPECT_TRUE(End(101, 1, {R"({"DiffQuestData": {"101": [true, true, false]}, "DiffReviewQuestData": {"101": []},
        "DiffMainstoryData": {"102": {"security": 9}, "103": {"security": 1}}, "DiffQuestCount": {"type": 1, "value": {"101": 2}},
        "EventList": [{"buildingId": 3}], "questScoreData": {"15": 40}, "rankScore": 3, "careerRecordMap": {"novice": {"5": 1}}})"}));
    EXPECT_EQ(Records().GetQuestStar(101), 2);
    EXPECT_EQ(Records().mainstoryMap.At(102).security, 9);
    EXPECT_EQ(Records().mainstoryMap.size(), 2);
    EXPECT_EQ(Records().GetPlayCount(EQuestType::AreaMapStage), 2);
    EXPECT_EQ(Records().questScoreMap.At(EQuestType::Tower), (OrderedMap<std::string, int>{{"score", 40}, {"rank", 3}}));
    EXPECT_EQ(board.at(2).score, 40);
    End(101, 1, {R"({"questScoreData": {"15": 2001}})"});  // the second floor, with one point
    EXPECT_EQ(Records().questScoreMap.At(EQuestType::Tower).At("rank"), 1);
    EXPECT_EQ(board.at(0).score, 200001);
    EXPECT_EQ(board.at(2).rank, 3) << "the others move down";
    EXPECT_EQ(Records().noviceQuestMap.recordMap.At(5), 1);
    EXPECT_EQ(Game::PlayerData()->buildings->buildingEvents.size(), 1);
    EXPECT_EQ(Game::PlayerData()->pvp->rankData.rankScore, 7) << "this was not an arena battle";
    End(101, 2, {R"({"DiffQuestData": {"101": [true, true, true]}})"});
    EXPECT_EQ(Records().GetQuestStar(101), 2) << "a surrender earns no stars";
}

TEST_F(QuestCommandsTest, LogsMilestonesOnce) {
    GameTable::FillTable("Mainstory", R"([{"id": 103, "end_quest": 102, "type": 1}])");
    const char* won =
        R"({"QuestStar": [true, false, false], "DiffQuestData": {"102": [true, false, false]}, "dailyAttackWin": 4})";
    struct {
        int quest, status;
        EPVPType kind;
        const char *response, *events;
    } cases[] = {
        {102, 0, {}, R"({"QuestStar": [false, false, false]})", ""},
        {102, 1, {}, won, "QuestComplete AreaMapStage 102; ChapterComplete 3; "},
        {102, 1, {}, won, ""},
        {500, 1, EPVPType::Offend, won, "NumberOfPVPWin 4; "},
        {500, 1, EPVPType::FightBack, won, ""},
        {500, 0, EPVPType::Offend, won, ""},
        {2301, 0, {}, "{}", "ClanQuestComplete; "}};
    for (auto& c : cases) {
        Milestones milestones;
        BattleResultData result;
        result.QuestId = c.quest;
        result.Status = c.status;
        result.PvpType = c.kind;
        Ask(ServerAPI::RequestQuestResult, UQuestResult(result), {c.response});
        EXPECT_EQ(milestones.events, c.events) << c.quest;
    }
}

TEST_F(QuestCommandsTest, UpdatesMinigameClass) {
    Start(1701, {R"({"DiffBowData": {"bet": 1}})"});
    EXPECT_EQ(Game::PlayerData()->bow->BowList.at(0)->bet, 0);
    EXPECT_EQ(Game::PlayerData()->bow->BowList.at(1)->bet, 1);
    End(1801, 1, {});
    EXPECT_EQ(Game::PlayerData()->chickenBurn->Points, 0);
}

TEST_F(QuestCommandsTest, RefusalsShowTheirMessages) {
    log.ExpectError("DBase.ErrorMsg");
    for (auto& [code, quest, said] :
         {std::tuple(1910, 101, Game::GetMessage("2782", 5.f, 6.f)), {1901, 101, Game::GetMessage("2436")}}) {
        EXPECT_TRUE(Start(quest, {.returnCode = code}));
        EXPECT_EQ(box, said);
    }
    // The pre-battle screen offers energy for a story quest, but not for the arena or a boss.
    for (auto& [quest, said] :
         {std::pair(101, std::string()), {500, Game::GetMessage("2403")}, {2301, Game::GetMessage("2403")}}) {
        UQuestStart request(BattleStartData::ForCards(quest, {"card"}));
        ExpectEnd(ServerAPI::RequestQuestStart, request, {.returnCode = 1401}, said, /*callsBack=*/true);
    }
    EXPECT_TRUE(End(500, 1, {.returnCode = 1003}));
    EXPECT_EQ(box, Game::GetMessage("408"));
    EXPECT_TRUE(End(101, 1, {.returnCode = 1003}));
    EXPECT_TRUE(box.starts_with(Game::GetMessage("252"))) << box;
    EXPECT_TRUE(End(101, 1, {.params = R"({"DiffQuestData": {"101": [true, true, true]}})", .returnCode = 1911}));
    EXPECT_EQ(Records().GetQuestStar(101), 1);
}

}  // namespace
}  // namespace game
