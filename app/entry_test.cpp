// End-to-end tests of the start-up flows, from the first frame to the world map.
#include "app/driver.h"
#include "app/steps/surrender_step.h"
#include "framework/core/scene/scene_manager.h"
#include "game/player/records/server_general_data.h"
#include "game/server/game_server_settings.h"
#include "game/server/server_api.h"
#include "game/shell/entry/ui_create_user.h"
#include "game/tables/table_settings.h"
#include "game/test_game.h"
#include "localserver/sample_game.h"
#include "runtime/files/preferences.h"

namespace game {
namespace {

// Begin restarts the game as a given device, Travel presses on until there is a result to judge,
// and "pressed" records the controls that were used on the way, each followed by a space.
class StartUpFlowTest : public GameTest {
protected:
    StartUpFlowTest() {
        localserver::ServeSampleGame(server, TableSettings::Load().archivePassword);
        // Waiting is left to Until and Travel, which look again each frame. IsCreationLost calls
        // Expect from within that loop, and with a timeout a text that does not match would hold
        // up the loop for that long.
        driver.timeout = 0;
    }

    void Begin(const std::string& device) {
        // This must come before the device id is stored, or the id would be deleted too. For the
        // same reason a test sets its own preferences after Begin.
        Preferences::DeleteAll();
        Preferences::SetText("NORVANE_DEVICE_ID", device);
        pressed = "";
        Game::ReStart();
        Until([] { return Game::SceneManager().MainSceneName() == "bootup" && !Game::IsLoadingScene(); });
    }
    bool Press(const char* control) {
        if (!driver.TryPress(control)) return false;
        pressed += std::string(control) + " ";
        return true;
    }
    void PressWhenThere(const char* control) {
        // Once the press has succeeded, the flag keeps a repeated evaluation of the condition from
        // pressing again.
        bool done = false;
        Until([&] { return done || (done = Press(control)); });
    }
    bool IsCreationLost() {
        if (!Top<UICreateUser>()) return false;
        try {
            driver.Expect("ui_create_user/error", Game::GetMessage("create_unreachable"));
            return true;
        } catch (const rt::DriverError&) { return false; }
    }
    // Presses every control that advances the flow. Returns "map", or the text of the message box that opened.
    std::string Travel() {
        // The outcome is checked in every frame, but controls are pressed only in every 20th, so
        // 4000 frames give 200 rounds of presses. The checks come first, so nothing is pressed
        // once a message box is open.
        for (int i = 0; i < 4000; ++i) {
            if (Game::SceneManager().MainSceneName() == "world_map_scene" && !Game::IsLoadingScene()) return "map";
            if (auto* box = Top<UIMessageBox>()) return box->Arguments().ContentMessage;
            if (IsCreationLost()) return "lost";
            StepFrame();
            if (i % 20) continue;
            if (TrySurrender()) pressed += "surrender ";
            // One control is pressed per round, in this order. "dice" is the exception: it does
            // not end the round, so "create" gets its turn right after it. If it did, a "dice"
            // that stays reachable would keep "create" from ever being pressed.
            for (auto control : {"guest", "agree", "start", "dice", "create"})
                if (Press(control) && std::string_view(control) != "dice") break;
        }
        return "nothing";
    }

    rt::Driver driver;
    std::string pressed;
};

TEST_F(StartUpFlowTest, EveryAccountReachesTheMapOrAMessageBox) {
    Begin("returning");
    EXPECT_EQ(Travel(), "map");
    EXPECT_EQ(pressed, "start ");

    Begin("new");
    EXPECT_EQ(Travel(), "map");
    EXPECT_EQ(pressed, "guest agree agree surrender dice create ");
    // The preferences are deleted here as well, so the shorter way does not come from them but
    // from the device id being known already.
    Begin("new");
    EXPECT_EQ(Travel(), "map");
    EXPECT_EQ(pressed, "start ") << "the second start skips every step";

    Begin("suspended");
    EXPECT_EQ(Travel(), Game::GetMessage("2053"));
    Confirm();
    // Succeeds only if confirming the message leads back to a point where the player can start
    // again.
    PressWhenThere("start");
}

TEST_F(StartUpFlowTest, DecliningTheTermsAllowsARetry) {
    Begin("careful");
    PressWhenThere("guest");
    // Travel knows no "decline" and would press "agree", so these two steps are made by hand. The
    // record then goes on with "start" instead of a second "guest".
    PressWhenThere("decline");
    EXPECT_EQ(Travel(), "map");
    EXPECT_EQ(pressed, "guest decline start agree agree surrender dice create ");
}

// A guest is identified by the device id alone, so logging out must discard it.
TEST_F(StartUpFlowTest, LoggingOutStartsANewPlayer) {
    Begin("returning");
    PressWhenThere("logout");
    EXPECT_EQ(TopBox(), Game::GetMessage("324"));
    Cancel();
    // That "logout" can be pressed a second time shows that cancelling left the player logged in.
    PressWhenThere("logout");
    EXPECT_EQ(TopBox(), Game::GetMessage("324"));
    Confirm();
    EXPECT_EQ(Travel(), "map");
    EXPECT_EQ(pressed, "logout logout guest agree agree surrender dice create ");
}

TEST_F(StartUpFlowTest, TheBackKeyNeverBlocksTheFlow) {
    Begin("wavering");
    // The script's steps have to wait for their screens themselves, which the fixture's timeout of
    // 0 would not allow.
    driver.timeout = 5;
    driver.Run(R"(
        until ui_thirdpartyLogin
        back
        press guest
        until ui_contract
        back
        press start
        until ui_contract
        press agree
        step 1
        press agree
        surrender
        until ui_create_user
        back)",
               "wavering");
    EXPECT_EQ(Travel(), "map");
}

TEST_F(StartUpFlowTest, AFullServerRejectsNewPlayers) {
    // Builds a server list with a single server, whose traffic is the only part that varies: at
    // 0.9 new players are turned away, at 0.5 they are let in.
    auto list = [&](const char* traffic) {
        return R"({"group":[{"server_group":"g","name":"G"}],"list":[{"server_id":"1","server_group":"g","name":"S","host":")" +
               server.web.Address() + R"(game/","traffic":)" + traffic + "}]}";
    };
    server.OnLookup("auth/api/servers/", list("0.9"));
    Begin("new");
    EXPECT_EQ(Travel(), Game::GetMessage("1523"));
    Confirm();
    PressWhenThere("serverList/ok");
    EXPECT_EQ(TopBox(), Game::GetMessage("415", "G", "S"));
    Confirm();
    EXPECT_EQ(Travel(), Game::GetMessage("1523")) << "the server list is requested again";
    // Replaced while the message box is still open, so that the list requested after Confirm
    // already has the lower traffic.
    server.OnLookup("auth/api/servers/", list("0.5"));
    Confirm();
    PressWhenThere("serverList/ok");
    Confirm();
    EXPECT_EQ(Travel(), "map") << pressed;
}

// The start-up handlers are unregistered by then, so an error opens only one message box.
TEST_F(StartUpFlowTest, OnTheMapTheDailyResetIsStoredAndAnErrorOpensOneBox) {
    Begin("returning");
    ASSERT_EQ(Travel(), "map");
    EXPECT_GT(std::stoll(Preferences::GetText("RESET_TIME_6")), DateTimeUtils::UtcNowTimestamp());
    Game::EventManager().SendEvent(ENetworkEvent::HttpError, 500);
    EXPECT_EQ(TopBox(), Game::GetMessage("253", 500));
    // Removes the frontmost box. A second one beneath it would now be on top, and its text would
    // fail the next check.
    Game::UIManager().GetLastUICanvas()->Destroy();
    EXPECT_EQ(TopBox(), "");
}

// The message box stays in front, and no request is sent while it is open.
TEST_F(StartUpFlowTest, AnInvalidResponseOpensOneBoxAndRecovers) {
    log.ExpectError("damaged JSON");
    log.ExpectError("ReturnCode=0");
    constexpr const char *unreadable = "<html>", *expired = R"({"returnCode":401})";
    struct {
        const char *device, *path, *response;
        int hasFought = 0;
    } cases[] = {{"returning", "/auth/check", unreadable},
                 {"returning", "/game/leaderboard/1", expired},
                 {"hasty", "/auth/account/modify", unreadable},
                 {"hurt", "/cdn/api/battleDemo", unreadable, 1}};
    for (auto& c : cases) {
        SCOPED_TRACE(c.path + std::string(c.response));
        // Begin deletes only the preferences, so a cache file from an earlier case would otherwise
        // still be there.
        DeleteTree(DataFolder() + "/" + ServerGeneralData::CACHE_FILE);
        // Set up before Begin, because the restarted game sends its requests from then on.
        server.web.Next(c.path, {.body = c.response});
        Begin(c.device);
        Preferences::SetInt("FirstBattleTutorial", c.hasFought);
        auto box = Travel();
        // Empties the record of requests, so that the check below sees only those of the next two
        // frames. Had Travel returned "map", the comparison of the box would fail, since TopBox is
        // empty without a box.
        server.web.TakeRequests();
        StepFrames(2);
        EXPECT_EQ(TopBox(), box);
        EXPECT_TRUE(server.web.TakeRequests().empty());
        Confirm();
        EXPECT_EQ(Travel(), "map");
    }
}

TEST_F(StartUpFlowTest, TheLoginGoesOnWithoutLeaderboards) {
    // A failed status is tolerated here, while a response with returnCode 401 to the same request
    // opens a box in the test above.
    server.web.Next("/game/leaderboard/1", {.status = 500});
    Begin("returning");
    EXPECT_EQ(Travel(), "map");
    EXPECT_TRUE(log.Has("RequestGetLeaderboard FAIL"));
}

// Loses the network at each request in turn: a message box opens, and the flow completes once the network is back.
TEST_F(StartUpFlowTest, ALostNetworkOpensABoxAndRecovers) {
    log.ExpectError("Server Response Null");
    log.AllowError("no content index");
    constexpr int sharedRequests = 5;  // the first ones are the same for every account
    for (auto& [device, first] : {std::pair(std::string("returning"), 0), {"new", sharedRequests}})
        for (int requests = first;; ++requests) {
            SCOPED_TRACE(device + " " + std::to_string(requests));
            server.web.LoseNetworkAfter(requests);
            // A device that has created its player skips those steps on its next start, so each
            // round for a new player needs an id of its own, such as "new5" and then "new6".
            Begin(device == "new" ? device + std::to_string(requests) : device);
            auto end = Travel();
            // The network must be back before the retry below, or the second journey could not
            // reach the map.
            server.web.LoseNetworkAfter(-1);
            if (end == "map") break;
            ASSERT_NE(end, "nothing") << pressed << server.web.TakeRequests().back().path;
            // A loss during creation is shown as text within the creation screen, not as a message
            // box, so there is nothing to confirm and "create" is pressed again.
            if (end == "lost") PressWhenThere("create");
            else Confirm();
            ASSERT_EQ(Travel(), "map");
        }
}

}  // namespace
}  // namespace game
