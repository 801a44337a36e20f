// The script step "home": plays the real start-up until the world map is loaded and idle.
#include "app/driver.h"
#include "app/steps/surrender_step.h"
#include "framework/core/scene/scene_manager.h"
#include "framework/ui/ui_manager.h"
#include "game/maps/home/ui_world_map_main.h"
#include "game/shell/game.h"
#include "game/shell/game_scene.h"
#include "game/ui/common/tutorial_manager.h"
#include "game/ui/common/ui_message_box.h"
#include "runtime/frame/clock.h"

namespace game {
namespace {

constexpr double longestStartUp = 120;  // seconds

// The controls that advance the start-up or lead back from another scene, in the order in which they are tried.
constexpr const char* controls[] = {"ui_thirdpartyLogin/guest", "ui_contract/agree", "UILogin/start",
                                    "ui_worldwar_lobby/backButton"};

bool IsAtHome() {
    return Game::SceneManager().MainSceneName() == EnumUtils::Description(EGameScene::WorldMapScene) && !Game::IsLoadingScene() &&
           !Game::UIManager().IsUiLoading();
}

void Advance(Driver& driver) {
    if (TrySurrender()) return;
    if (driver.TryPress("ui_create_user/dice")) driver.TryPress("ui_create_user/create");
    if (driver.TryPress("ui_loading/skip")) driver.Press("ui_message_box/confirmBtn");
    for (auto* control : controls)
        if (driver.TryPress(control)) return;
}

// Ends at once if a tutorial greets the player instead.
void CloseStartUpWindows(Driver& driver) {
    for (double end = Clock::Real() + longestStartUp; !TutorialManager::IsRunning(); driver.Step(0.1)) {
        auto* top = Game::UIManager().GetLastUICanvas();
        if (Clock::Real() > end) throw DriverError("the home screen stays covered or locked");
        if (!top || !top->Closeable() || Game::UIManager().IsUiLoading()) continue;
        if (dynamic_cast<UIWorldMapMain*>(top)) {
            driver.Step(0.1);  // the queue may be between two windows
            if (top->Closeable()) return;
        } else {
            top->Close();
        }
    }
}

void GoHome(Driver& driver, std::string_view) {
    for (double end = Clock::Real() + longestStartUp; !IsAtHome(); driver.Step(0.1)) {
        if (auto* box = dynamic_cast<UIMessageBox*>(Game::UIManager().GetLastUICanvas()))
            throw DriverError("the start-up stopped at a message box: " + box->Arguments().ContentMessage);
        if (Clock::Real() > end) throw DriverError("the start-up did not reach the world map");
        Advance(driver);
    }
    CloseStartUpWindows(driver);
    driver.Step(1);  // the scene transition and the opening tweens
}

[[maybe_unused]] const bool homeStepAdded = Driver::AddStep("home", GoHome);

}  // namespace
}  // namespace game
