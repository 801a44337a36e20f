// Message boxes, operated through real input events.
#include "app/driver.h"
#include "framework/core/scene/scene_manager.h"
#include "game/shell/ui_root.h"
#include "game/test_game.h"
#include "game/ui/common/ui_switch_scene.h"

namespace game {
namespace {

using ShellTest = GameTest;

TEST_F(ShellTest, ButtonsStayOnScreenWithALongMessage) {
    bool confirmed = false;
    std::string words;
    for (int i = 0; i < 60; ++i) words += "a line\n";
    Game::ShowMessageBoxWithMsg(words, {this, [&] { confirmed = true; }});
    EXPECT_EQ(TopBox(), words);
    StepFrames(0.5);
    Driver().Press("confirmBtn");
    EXPECT_TRUE(confirmed);
}

// When a scene fails to load the transition image stays up, so the error box must be above it.
TEST_F(ShellTest, AMessageBoxIsAboveTheSceneTransition) {
    UIRoot::Instance()->SwitchScene().SetActive(true);
    Game::ShowCatalogMismatch();
    EXPECT_EQ(TopBox(), Game::GetMessage("PATCH_NOT_MATCH"));
    StepFrames(0.5);
    Driver().Press("confirmBtn");
    Until([] { return Game::SceneManager().MainSceneName() == "bootup"; });
}

}  // namespace
}  // namespace game
