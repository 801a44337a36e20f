/*
 * Drives scene loads and restarts frame by frame against a local server and checks what is left
 * afterwards. The scenes meadow and castle are empty objects that serve only as destinations. The
 * tests set up a state, call Load or trigger a restart, wait until the switch is over and its
 * cover is gone, and then compare the scene name, the log or the session state.
 */
#include "game/shell/facade/game_scenes.h"

#include "framework/core/prompt/prompt_manager.h"
#include "framework/core/scene/scene_manager.h"
#include "framework/core/time/time_manager.h"
#include "game/server/command.h"
#include "game/server/requests/user_data_requests.h"
#include "game/server/responses/user_data_responses.h"
#include "game/server/server_api.h"
#include "game/shell/per_session.h"
#include "game/shell/ui_root.h"
#include "game/test_game.h"
#include "game/ui/common/ui_switch_scene.h"
#include "localserver/json.h"
#include "runtime/content/test_content.h"
#include "runtime/draw/draw_frame.h"
#include "runtime/input/event_system.h"
#include "runtime/object/object.h"
#include "runtime/object/scene.h"

#include <atomic>
#include <set>

namespace game {
namespace {

class ScenesTest : public GameTest {
protected:
    ScenesTest() {
        SetTestContent({{"meadow.xml", "<object/>"}, {"castle.xml", "<object/>"}, {"scenes/world_map_scene.xml", "<object/>"}});
        AddTestContent("content");
        log.AllowError("StatusCode:404");  // this server does not serve the start-up lookups
    }

    static void Load(const char* scene) { Game::LoadScene(MakeShared<GeneralSceneArguments>("", scene, "")); }
    static bool Covered() { return UIRoot::Instance()->SwitchScene().GetObject().IsActive(); }
    static void Arrive() {
        Until([] { return !Game::IsLoadingScene() && !Covered(); });
    }
    static const std::string& Here() { return Game::SceneManager().MainSceneName(); }
    // Counts the warning that LeaveSession writes, so that text must keep starting with "ReStart
    // ".
    long Restarts() const {
        return std::ranges::count_if(log.lines, [](auto& line) { return line.text.starts_with("ReStart "); });
    }

    // Logs in and then asks for the user data, which the server answers with save. The callbacks
    // write to the local variable entered, so the method must not return before the second answer
    // has come.
    void Enter(const std::string& save) {
        server.OnCommand(int(MessageMode::U_GET_USER_DATA),
                         [=](const std::string&) { return localserver::CommandResponse{save}; });
        bool entered = false;
        ServerAPI::RequestLogin({"device", ""},
                                {this, [&] { ServerAPI::RequestGetUserData({}, {this, [&] { entered = true; }}); }});
        Until([&] { return entered; });
        Game::InitStaticTimers();
    }
    // The session state visible to the player: the story difficulty and the path of every red dot.
    static std::set<std::string> World() {
        std::set<std::string> world{std::string(NameOf(Game::MainStoryDifficulty()))};
        // The lambda takes itself as a parameter in order to recurse. Only the inserted text gets
        // " lit", not path, so a lit node a with an unlit child b gives "/a lit" and "/a/b".
        auto add = [&](auto& add, const PromptNode& node, std::string path) -> void {
            path += "/" + node.Id();
            world.insert(path + (node.Count() ? " lit" : ""));
            for (auto& child : node.Children()) add(add, *child, path);
        };
        for (auto& root : Game::PromptManager().AllRootNodesId()) add(add, *Game::PromptManager().GetNode(root), "");
        return world;
    }
};

TEST_F(ScenesTest, OnlyTheFirstOfTwoLoadsRuns) {
    for (bool isImageCached : {false, true}) {
        if (isImageCached) Game::LoadUIImage("bg_loading_1", {});
        StepFrames(0.5);
        Load("meadow");
        Load("castle");
        EXPECT_TRUE(Covered());
        EXPECT_FALSE(Game::SceneManager().IsSwitching());
        // In the second pass meadow is already the main scene, so its name alone would not show
        // that a load ran; the flag has to go up and come down again.
        Until([] { return isStageCovered; });
        Arrive();
        EXPECT_FALSE(isStageCovered);
        EXPECT_EQ(Here(), "meadow");
    }
}

// At any point of a scene switch, a restart runs once and clears the session.
TEST_F(ScenesTest, RestartsDuringASceneSwitch) {
    static PerSession<int> count{3};
    // The frame counts put the restart at different stages of the load, starting with the very
    // frame in which the load was requested.
    for (int frames : {0, 1, 2, 4, 50}) {
        SCOPED_TRACE(frames);
        Player("{}");
        // From here on, the test sets values that a restart must undo: count has to return from 8
        // to its initial 3, and the pause and the input lock have to go.
        count = 8;
        Engine::TimeManager()->Pause();
        EventSystem::enabled = false;
        Game::Connecting(true);
        auto before = Restarts();
        Load("castle");
        for (int i = 0; i < frames; ++i) StepFrame();
        Game::ReStart();
        Game::ReStart();
        Arrive();
        EXPECT_EQ(Here(), "bootup");
        EXPECT_FALSE(Game::PlayerData());
        EXPECT_EQ(*count, 3);
        EXPECT_FALSE(Engine::TimeManager()->OnPausing());
        EXPECT_TRUE(EventSystem::enabled);
        EXPECT_EQ(Restarts(), before + 1);
    }
}

// The scene outlives the player's data until the next scene is loaded.
TEST_F(ScenesTest, ARestartStopsTheScenesCoroutines) {
    Load("bootup");
    Arrive();
    // This routine never ends by itself, so only a stop from outside can make work.Alive() false.
    auto wait = []() -> Routine { co_await rt::Until([] { return false; }); };
    Ref<NorvaneSceneBase> scene = rt::World::Find<NorvaneSceneBase>();
    auto work = StartRoutine(scene.get(), "", IfRunning::Parallel, StopWhen::Destroyed, wait());
    Game::ReStart();
    // The log line opens LeaveSession, which runs through without waiting, so the scene's
    // coroutines are already stopped when the new count is seen here.
    Until([&] { return Restarts() == 1; });
    EXPECT_TRUE(scene);
    EXPECT_FALSE(work.Alive());
}

// A chapter's land and a battlefield are additive scenes, without which the main scene waits.
TEST_F(ScenesTest, AFailedSceneCanBeEnteredAgainOrLeft) {
    log.ExpectError("castle");
    DeclareBroken("castle");
    // Confirm leads to meadow, the scene being entered. Cancel leads to the world map, or to
    // bootup if the user ID is empty.
    for (auto [user, answer, destination] : {std::tuple("7", &ScenesTest::Confirm, "meadow"),
                                             {"7", &ScenesTest::Cancel, "world_map_scene"},
                                             {"", &ScenesTest::Cancel, "bootup"}}) {
        // Doubled braces stand for single ones, so user 7 gives {"userId": "7"}.
        Player(Format(R"({{"userId": "{0}"}})", user));
        Load("meadow");
        Arrive();
        EventSystem::enabled = false;
        Game::SceneManager().LoadAdditiveScene("castle");
        EXPECT_EQ(TopBox(), Game::GetMessage("scene_failed"));
        answer();
        Until([&] { return Here() == destination; });
        Arrive();
    }
}

TEST_F(ScenesTest, AnErrorBoxRestarts) {
    // Input starts switched off because showing the box has to turn it on, or the player could not
    // answer.
    EventSystem::enabled = false;
    Game::ShowDataParseErrorMessage();
    EXPECT_TRUE(EventSystem::enabled);
    Confirm();
    Arrive();
    EXPECT_EQ(Here(), "bootup");
}

// Leftover timers would send requests as the next player, or modify freed records.
TEST_F(ScenesTest, NoSessionStateSurvivesARestart) {
    static std::atomic<int> requests;  // incremented on the server's thread
    server.OnAnyCommand([&](int, const std::string&) {
        ++requests;
        return localserver::CommandResponse{};
    });
    server.OnLogin([&](auto&, const std::string& renewed) -> localserver::Json {
        if (!renewed.empty()) ++requests;
        return {{"status", 200}, {"accountId", "local"}};
    });
    auto leave = [&] {
        Game::ClearPlayerLocalData();
        Game::ReStart();
        Arrive();
        // Start-up sends its own requests, which end in an error box here.
        Until([] { return TopBox() != ""; });
        Load("meadow");
        Arrive();
        Game::InitServerData();
    };
    auto wait = [](int seconds) {
        for (int i = 0; i < seconds; ++i) StepFrame(1);
    };
    const std::string newcomer = R"({"userId": "u2", "stats": {"level": 1}, "cards": {"cardList": [{"uid": "x", "cardId": 1101}]},
        "items": {}, "buildings": {}, "record": {}, "purchase": {}, "social": {}})";

    Enter(newcomer);
    auto world = World();
    leave();

    Enter(localserver::SamplePlayer(DateTimeUtils::UtcNowTimestampSync()));
    Game::SetMainStoryDifficulty(EMainStoryDifficulty::Level3);
    EXPECT_NE(World(), world);
    wait(605);
    // Shows that a running session does send requests; otherwise the zero after the restart would
    // prove nothing.
    EXPECT_GT(requests, 0);
    leave();

    requests = 0;
    log.lines.clear();
    // After the same 605 one-second frames as before come 24 frames of an hour each, so that
    // timers with long periods fall due as well.
    wait(605);
    for (int hours = 0; hours < 24; ++hours) StepFrame(3600);
    EXPECT_EQ(requests, 0);
    EXPECT_EQ(log.Count(LogLevel::Error), 0);

    Enter(newcomer);
    EXPECT_EQ(World(), world);
}

}  // namespace
}  // namespace game
