// Boxes as a finger finds them.
#include "app/driver.h"
#include "framework/core/scene/scene_manager.h"
#include "game/shell/ui_root.h"
#include "game/test_game.h"
#include "game/ui/common/ui_switch_scene.h"

namespace game {
namespace {

using ShellTest = GameTest;

TEST_F(ShellTest, ButtonsStayOnTheScreenWhateverIsSaid) {
    bool confirmed = false;
    std::string words;
    for (int i = 0; i < 60; ++i) words += "a line\n";
    Game::ShowMessageBoxWithMsg(words, {this, [&] { confirmed = true; }});
    EXPECT_EQ(TopBox(), words);
    StepFrames(0.5);
    Driver().Press("confirmBtn");
    EXPECT_TRUE(confirmed);
}

// The box of a scene that cannot be loaded: the picture of the way there never goes by itself.
TEST_F(ShellTest, ABoxIsAboveThePictureBetweenTwoScenes) {
    UIRoot::Instance()->SwitchScene().SetActive(true);
    Game::ShowCatalogMismatch();
    EXPECT_EQ(TopBox(), Game::GetMessage("PATCH_NOT_MATCH"));
    StepFrames(0.5);
    Driver().Press("confirmBtn");
    Until([] { return Game::SceneManager().MainSceneName() == "bootup"; });
}

}  // namespace
}  // namespace game
