#include "game/minigames/archery/archery_field_manager.h"
#include "game/minigames/archery/ui_archery_field.h"
#include "game/minigames/archery/ui_archery_field_main.h"
#include "game/test_game.h"

namespace game {

namespace {

TEST(ArcherySlots, HalvesRoundToEvenAndWrap) {
    for (auto [degrees, slot] : {std::pair{359.6f, 0}, {-0.4f, 0}, {-1, 359}, {2.5f, 2}, {3.5f, 4}, {-750, 330}})
        EXPECT_EQ(ArcheryFieldManager::SlotOf(degrees), slot) << degrees;
}

class ArcheryTest : public GameTest {
protected:
    ArcheryTest() {
        SamplePlayer();
        server.OnCommand(int(MessageMode::U_QUEST_RESULT), [this](const std::string& params) {
            sent = params;
            return localserver::CommandResponse();
        });
        Login();
    }

    // Returns once the wheel turns. The first stage has 6 arrows, 40 seconds, and targets at 0, 120 and 240 degrees.
    ArcheryFieldManager& EnterField() {
        Game::SceneManager().LoadMainScene(MakeShared<ArcheryFieldSceneArguments>(lobbyScene, 0, std::vector{101, 102, 103}));
        Until([] { return Top<UIArcheryFieldMain>() && IsShown("aimImage"); });
        Game::EventManager().AddEventHandler(EArcheryFieldEvent::ShootResult, {this, &ArcheryTest::Record},
                                             CacheMethod::CacheUntilSceneExit);
        return *World::Find<ArcheryFieldManager>();
    }
    void Record(const EventArguments& shot) {
        shots += *shot.Get<bool>(0) ? "hit" : "miss";
        shots += *shot.Get<bool>(1) ? "+lost " : *shot.Get<bool>(2) ? "+cleared " : " ";
    }
    static bool IsShown(const char* name) { return Top<UIArcheryFieldMain>()->GetObject().FindAnywhere(name)->IsActive(); }

    const SceneArguments lobbyScene = MakeShared<GeneralSceneArguments>("", "loading", "");
    std::string shots, sent;
};

TEST_F(ArcheryTest, ShotsDecideTheStage) {
    const std::pair<std::vector<int>, const char*> cases[] = {{{16, 345, 135, 225}, "miss hit hit hit+cleared "},
                                                              {{60, 60}, "miss miss+lost "},
                                                              {{0, 0}, "hit miss+lost "},
                                                              {{50, 51, 52, 53, 0, 120}, "miss miss miss miss hit hit+lost "},
                                                              {{50, 51, 52, 0, 120, 240}, "miss miss miss hit hit hit+cleared "}};
    for (auto& [slots, expected] : cases) {
        shots.clear();
        auto& field = EnterField();
        for (int slot : slots) field.AttachArrow(slot);
        EXPECT_EQ(shots, expected);
        StepFrames(0.2);
        EXPECT_EQ(IsShown("loseHintObj"), shots.ends_with("+lost ")) << expected;
        EXPECT_TRUE(lobbyScene->UiCommands.empty());  // closing the screen by a scene change must not return to the lobby
    }
}

TEST_F(ArcheryTest, RunningOutOfTimeLosesButKeepsTheHits) {
    EnterField().AttachArrow(0);
    StepFrames(39);
    EXPECT_EQ(sent, "");
    Until([this] { return !sent.empty(); });
    EXPECT_TRUE(IsShown("loseHintObj"));
    EXPECT_EQ(Top<UIArcheryFieldMain>()->GetDiamondResult(), ToInt(Game::GetParameterTableValue("BOW_GAME_REWARD")));
}

TEST_F(ArcheryTest, TheWheelTurnsBackAtItsReverseTime) {
    auto& field = EnterField();
    field.Init(0, 2);  // 60 degrees a second clockwise, for 20 seconds
    Until([] { return IsShown("aimImage"); });
    auto& wheel = field.GetObject().FindAnywhere("wheel")->GetTransform();
    StepFrames(1);
    EXPECT_NEAR(wheel.LocalRotation().Degrees().z, 300, 3);
    StepFrames(20.5);
    EXPECT_NEAR(wheel.LocalRotation().Degrees().z, 330, 3);
}

TEST_F(ArcheryTest, OnAClosedDayTheLobbySendsNothing) {
    int starts = 0;
    server.OnCommand(int(MessageMode::U_QUEST_START), [&](const std::string&) {
        ++starts;
        return localserver::CommandResponse();
    });
    int tomorrow = (DateTimeUtils::NowSync().Weekday() + 1) % 7;
    GameTable::FillTable("Quest", R"([{"id": 630, "type": 17, "available": ")" + ToText(tomorrow) + R"("}])");
    WithScreen<UIArcheryField>([](UIArcheryField& lobby) {
        lobby.Init(-1);
        lobby.Open();
    });
    Until([] { return Top<UIArcheryField>(); });
    Top<UIArcheryField>()->StartGame();
    EXPECT_EQ(TopBox(), Game::GetMessage("2746"));
    StepFrames(0.5);
    EXPECT_EQ(starts, 0);
}

TEST_F(ArcheryTest, ASceneChangeEndsThePause) {
    EnterField();
    Top<UIArcheryFieldMain>()->GetObject().FindAnywhere("pauseToggle")->Get<NorvaneToggle>()->SetIsOn(true);
    EXPECT_EQ(Clock::Scale(), 0);
    Game::SceneManager().LoadMainScene(lobbyScene);
    EXPECT_EQ(Clock::Scale(), 1);
}

}  // namespace

}  // namespace game
