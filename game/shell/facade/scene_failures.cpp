/*
 * Builds the box shown after a failed scene. It reuses the arguments held by the scene manager for
 * another try, and offers the home scene or, where that is impossible, a restart. Without
 * arguments there is nothing to enter again, so the fatal error box takes over.
 */
#include "game/shell/facade/scene_failures.h"

#include "framework/core/scene/scene_manager.h"
#include "framework/ui/ui_canvas_base.h"
#include "framework/ui/ui_manager.h"
#include "game/maps/world_map_scene_argument.h"
#include "game/player/records/player_data.h"
#include "game/shell/game.h"
#include "game/ui/common/message_box_arguments.h"

namespace game {
namespace {

// Not during the first battle, which precedes the character, nor if the home scene itself has failed.
bool CanGoHome(const SceneArgumentBase& failed) {
    return failed.NextSceneName() != WorldMapSceneArgument::SceneName && Game::PlayerData() &&
           !Game::PlayerData()->userId.empty();
}

// Keeps a restart box that is already on top from being covered by this one.
bool IsRestartOffered() {
    auto* top = Game::UIManager().GetLastUICanvas();
    return top && top->Layer() == ScreenLayer::Restart;
}

}  // namespace

void OfferSceneAgain() {
    if (Game::IsLoadingScene() || IsRestartOffered()) return;
    auto arguments = Game::SceneManager().SceneArgument();
    if (!arguments) {
        Game::ShowFatalError();
        return;
    }
    bool canGoHome = CanGoHome(*arguments);
    // Captures the arguments by value, so they stay alive until the player presses the button.
    auto enterAgain = [=] { Game::LoadScene(arguments); };
    auto leave = [=] {
        if (canGoHome) Game::LoadScene(MakeShared<WorldMapSceneArgument>("", ""));
        else Game::ReStart();
    };
    MessageBoxTable box("scene_failed", {Game::Instance(), enterAgain}, {Game::Instance(), leave});
    box.ConfirmBtnMessage = Game::GetMessage("scene_retry");
    box.CancelBtnMessage = Game::GetMessage(canGoHome ? "scene_home" : "scene_restart");
    box.IsError = true;
    // The failed load may have left input disabled and the connecting indicator on; both are
    // undone before the box needs an answer.
    EnableInput();
    Game::Connecting(false);
    Game::ShowMessageBox(box);
}

}  // namespace game
