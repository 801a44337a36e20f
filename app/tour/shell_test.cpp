// Tests of the shell's overlays (toast, message box, connecting indicator, scene switch).
#include "app/driver.h"
#include "app/tour/tour_fixture.h"
#include "framework/core/scene/scene_manager.h"
#include "game/shell/game.h"
#include "game/shell/ui_root.h"
#include "game/tables/game_table.h"
#include "game/test_game.h"
#include "game/ui/common/message_box_arguments.h"
#include "game/ui/common/ui_switch_scene.h"
#include "runtime/base/format.h"
#include "runtime/base/type.h"
#include "runtime/files/files.h"
#include "runtime/frame/routine.h"
#include "runtime/loop/main_loop.h"

namespace game {
namespace {

// A small scene whose methods each bring up one overlay. METHODS makes them available by name, and
// the script in the last test presses buttons named after them.
class ShellScene : public NorvaneSceneBase {
    COMPONENT(ShellScene, NorvaneSceneBase)
    FIELDS(other)
    METHODS(Toast, Ask, Warn, Wait, ReStart)

public:
    // Nothing has to be prepared or cleaned up, but both callbacks must still be called, since
    // they report that entering or leaving is done.
    void OnEnterScene(SceneArguments, Action<> ready) override { ready(); }
    void OnExitScene(Action<> completed) override { completed(); }

private:
    void Toast() { Game::ShowPopupDirectly("The bell rings"); }
    void Ask() {
        // Confirming travels to the other scene; cancelling runs an empty function and leaves this
        // one in place.
        Game::ShowMessageBox(MessageBoxDirectly("Travel", "Cross the river?", {this, &ShellScene::Travel}, [] {}));
    }
    // A long message whose confirmation needs the check box.
    void Warn() {
        std::string words;
        for (int i = 1; i <= 8; ++i) words += Format("Bag {0} stays behind.\n", i);
        auto box = MessageBoxDirectly("Luggage", words + "Leave them all?", {this, &ShellScene::Toast}, [] {});
        // Must be set before the box is shown. Confirming then needs the tick first, which is why
        // the script presses checkBox before confirmBtn.
        box.UseCheckBoxOnConfirm = true;
        Game::ShowMessageBox(box);
    }
    // Refuse keeps a second press from starting another wait while one is running, so one run
    // can't hide the indicator of another.
    void Wait() { StartRoutine(this, "wait", IfRunning::Refuse, StopWhen::Destroyed, WaitAWhile()); }
    static Routine WaitAWhile() {
        // The indicator is switched on and off by hand around the pause. The two seconds give the
        // script time to see it before it waits for it to go.
        Game::Connecting(true, "Checking the receipt", EConnectingAnchor::Center);
        co_await Seconds(2);
        Game::Connecting(false);
    }
    void Travel() {
        // The target comes from the "other" field, so the scene's content decides where the
        // journey leads.
        auto arguments = MakeShared<GeneralSceneArguments>("", other, "");
        Game::LoadScene(arguments);
    }
    void ReStart() { Game::ReStart(); }

    std::string other;
};
REGISTER(ShellScene)

using ShellTest = GameTest;

TEST_F(ShellTest, ButtonsStayOnScreenWithALongMessage) {
    bool confirmed = false;
    std::string words;
    // Sixty lines make the message very tall, which would push the buttons off the screen if the
    // text weren't confined.
    for (int i = 0; i < 60; ++i) words += "a line\n";
    Game::ShowMessageBoxWithMsg(words, {this, [&] { confirmed = true; }});
    EXPECT_EQ(TopBox(), words);
    // Gives the box half a second to settle before the button is pressed.
    StepFrames(0.5);
    Driver().Press("confirmBtn");
    EXPECT_TRUE(confirmed);
}

// When a scene fails to load the transition image stays up, so the error box must be above it.
TEST_F(ShellTest, AMessageBoxIsAboveTheSceneTransition) {
    // Stands in for a load that failed halfway by switching the transition image on directly.
    UIRoot::Instance()->SwitchScene().SetActive(true);
    Game::ShowCatalogMismatch();
    EXPECT_EQ(TopBox(), Game::GetMessage("PATCH_NOT_MATCH"));
    StepFrames(0.5);
    Driver().Press("confirmBtn");
    // The press only has an effect if the box is on top of the image. Confirming this error leads
    // back to the bootup scene.
    Until([] { return Game::SceneManager().MainSceneName() == "bootup"; });
}

TEST_F(ShellTest, OverlaysAppearAboveEveryScene) {
    AddTestContent("app/tour/content");
    AddTestContent("content");
    // The steps build on each other: the connecting indicator must be gone before the next press,
    // and the toast after confirming Warn shows that its callback ran. The second Ask is
    // confirmed, so the transition and the title Castle follow, and ReStart is then pressed in the
    // new scene.
    Driver().Run(R"(
        scene shell_meadow
        press Toast
        expect PopupMessage The bell rings
        press Wait
        expect UIConnecting Checking the receipt
        gone UIConnecting
        press Ask
        press cancelBtn
        press Warn
        until checkBox
        step 0.5
        lint
        press checkBox
        press confirmBtn
        expect PopupMessage The bell rings
        press Ask
        press confirmBtn
        until UISwitchScene
        expect title Castle
        press ReStart
        until bootup)",
                 "shell");
}

}  // namespace
}  // namespace game
