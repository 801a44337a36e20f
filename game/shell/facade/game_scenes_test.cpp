#include "game/shell/facade/game_scenes.h"

#include "framework/core/scene/scene_manager.h"
#include "framework/core/time/time_manager.h"
#include "game/shell/per_session.h"
#include "game/shell/ui_root.h"
#include "game/test_game.h"
#include "game/ui/common/ui_switch_scene.h"
#include "runtime/input/event_system.h"
#include "runtime/object/object.h"

namespace game {
namespace {

class ScenesTest : public GameTest {
protected:
    static void Load(const char* scene) { Game::LoadScene(std::make_shared<GeneralSceneArguments>("", scene, "")); }
    static bool Covered() { return UIRoot::Instance()->SwitchScene().GetObject().IsActive(); }
    static void Arrive() {
        Until([] { return !Game::IsLoadingScene() && !Covered(); });
    }
    static const std::string& Here() { return Game::SceneManager().MainSceneName(); }
};

TEST_F(ScenesTest, TheFirstOfTwoWins) {
    Load("trial_meadow");
    Load("trial_castle");
    EXPECT_TRUE(Covered());
    Arrive();
    EXPECT_EQ(Here(), "trial_meadow");
}

// At any moment of a change of scene it ends in the start-up, once, with nothing left of the session.
TEST_F(ScenesTest, RestartsWhateverGoesOn) {
    static PerSession<int> count{3};
    for (int frames : {0, 1, 2, 4, 50}) {
        SCOPED_TRACE(frames);
        Player("{}");
        count = 8;
        Engine::TimeManager()->Pause();
        EventSystem::enabled = false;
        Game::Connecting(true);
        int logged = log.Count(LogLevel::Warning);
        Load("trial_castle");
        for (int i = 0; i < frames; ++i) StepFrame();
        Game::ReStart();
        Game::ReStart();
        Arrive();
        EXPECT_EQ(Here(), "bootup");
        EXPECT_FALSE(Game::PlayerData());
        EXPECT_EQ(*count, 3);
        EXPECT_FALSE(Engine::TimeManager()->OnPausing());
        EXPECT_TRUE(EventSystem::enabled);
        EXPECT_GT(log.Count(LogLevel::Warning), logged);
    }
}

TEST_F(ScenesTest, ABoxMayRestart) {
    Game::ShowDataParseErrorMessage();
    Confirm();
    Arrive();
    EXPECT_EQ(Here(), "bootup");
    EXPECT_EQ(TopBox(), "");
}

}  // namespace
}  // namespace game
