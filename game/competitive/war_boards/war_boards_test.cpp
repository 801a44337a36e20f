/*
 * Tests of the war screens, run against game state set up in memory. War state goes in through the
 * cached detail or the server's war list, the screens' methods are called directly, and the tests
 * check texts, visible parts, logged errors and message boxes. The guild row test is the one that
 * logs in, because its join requests need a local server to answer them.
 */
#include "game/competitive/boards/ui_world_leaderboard.h"
#include "game/competitive/war_boards/ui_guild_list.h"
#include "game/competitive/war_boards/ui_world_war_leaderboard.h"
#include "game/competitive/war_boards/ui_worldwar_playerinfo.h"
#include "game/competitive/war_boards/world_war_leaderboard.h"
#include "game/competitive/war_map/game_world_war_data.h"
#include "game/ui/test_screens.h"
#include "localserver/player_server.h"

namespace game {
namespace {

// The sample player is in camp 2. Quests 4201, 4202 and 4301 have a boss.
class WarBoardsTest : public ScreensTest {
protected:
    // Writes the cache field directly instead of calling SetWarDetail, so the detail's Init does
    // not run here.
    static void SetDetail(std::string_view json) {
        auto detail = MakeShared<DGetWarDetail>();
        FromJson(json, *detail);
        Game::WorldWarData().CurGetWarDetailCache = detail;
    }
};

TEST_F(WarBoardsTest, TheCampPageCountsOnlyTheTwoCampsAndKnownBosses) {
    // Camp 1 holds 4201 and 999999, but 999999 is no known boss, so its count stays 1. Camp 2
    // holds 4202, and camp 3's 4301 counts for neither side. At 1 against 1, both decorations are
    // expected.
    SetDetail(R"({"bossMap": {"4201": {"OwnCampId": 1}, "4202": {"OwnCampId": 2}, "4301": {"OwnCampId": 3},
        "999999": {"OwnCampId": 1}}})");
    auto& board = Fetch<UIWorldWarLeaderBoard>();
    board.Init(EWorldWar_Camp::Lancelot);
    for (std::string side : {"left", "right"}) {
        EXPECT_EQ(TextIn(board, side + "OccupiedCountText"), "1");
        EXPECT_TRUE(Part(board, side + "WinDeco").ActiveSelf());
    }
}

TEST_F(WarBoardsTest, TheBossPageStartsWithTheOwnCampAndKeepsItsTabs) {
    // Two bosses are cached before the page is built, so it makes two tabs.
    SetDetail(
        R"({"bossMap": {"4201": {"CampMap": {"2": {"users": [{"rank": 1, "userId": "u1001", "score": 77}]}}}, "4301": {}}})");
    auto& board = Fetch<UIWorldWarLeaderBoard>();
    board.Init(EWorldWar_Camp::Lancelot);
    board.SwitchPage(1);
    EXPECT_EQ(TextIn(Part(board, "m_LordRankMe"), "output_num"), "77");
    // Off selects Lancelot, which has no users for 4201.
    Part(board, "m_CampToggle").Get<NorvaneToggle>()->SetIsOn(false);
    EXPECT_TRUE(Part(board, "m_NoDataObj").ActiveSelf());

    SetDetail(R"({"bossMap": {"4201": {}}})");
    board.SwitchPage(1);
    // The two old tabs stay while the new detail has one boss, so tab 1 asks for an index equal to
    // the list's size.
    log.ExpectError("index(1) >= m_BossDatas.Count(1)");
    Part(board, "m_BossTogglesRoot").Get<NorvaneToggleGroup>()->NotifyToggles(1);
}

TEST_F(WarBoardsTest, TheHubsCampTabIsLockedOutsideTheWarAndDuringMaintenance) {
    auto at = [](int hour, int second) { return DateTimeUtils::DataTimeLocalToUnix(DateTime(2024, 1, 8, hour, 0, second)); };
    Game::ServerGeneralData()->warList = {MakeShared<WorldWarInfo>(WorldWarInfo{.start_time = at(1, 0), .end_time = at(20, 0)})};
    // The start counts as open and the end as closed. Maintenance lasts from 5:00:00 through
    // 6:00:00, and at(6, 1) is one second later, not one minute.
    std::pair<std::int64_t, bool> cases[] = {{at(1, 0) - 1, false}, {at(1, 0), true}, {at(5, 0) - 1, true}, {at(5, 0), false},
                                             {at(6, 0), false},     {at(6, 1), true}, {at(20, 0), false}};
    for (auto [time, isOpen] : cases) {
        DateTimeUtils::SetServerTimeCorrection(time);
        EXPECT_EQ(UIWorldLeaderBoard::CheckWorldWar(), isOpen) << time;
    }
}

TEST_F(WarBoardsTest, AGuildRowSendsTheRequestThatFitsThePendingApplication) {
    ServePlayer(server, {.localPlayer = "veteran"});
    Login();
    auto& list = Fetch<UIGuildList>();
    auto& row = *list.GetObject().GetInChildren<GuildModule>();
    row.Refresh({.guildId = 5}, 2, false, true, 0, list);
    row.JoinGuild(false);
    EXPECT_EQ(TopBox(), Game::GetMessage("2421"));
    Confirm();

    row.Refresh({.guildId = 5}, 2, true, true, 3, list);
    row.JoinGuild(true);
    auto question = Game::GetMessage("2440", Game::GetMessage("2141"), Game::GetMessage("2143"));
    // Waits for the whole formatted text, so that another box on top cannot pass for this
    // question.
    Until([&] { return TopBox() == question; });
    Confirm();
    Until([] { return TopBox() == Game::GetMessage("2483", Game::GetMessage("2044")); });
}

TEST_F(WarBoardsTest, ThePlayerInfoRunsItsCloseActionOnce) {
    auto& window = Fetch<UIWorldwarPlayerinfo>();
    int calls = 0;
    // Set once for two closings: the first must use the action up.
    window.CloseAction = {this, [&] { ++calls; }};
    for (int i = 0; i < 2; ++i) {
        window.Open();
        window.CloseAtOnce();
    }
    EXPECT_EQ(calls, 1);
}

}  // namespace
}  // namespace game
