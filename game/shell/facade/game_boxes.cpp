#include "game/shell/facade/game_boxes.h"

#include "framework/core/engine.h"
#include "framework/core/event_manager.h"
#include "framework/ui/ui_manager.h"
#include "game/shell/game.h"
#include "game/shell/ui_connecting.h"
#include "game/shell/ui_root.h"
#include "game/ui/common/popup_message.h"
#include "game/ui/common/ui_message_box.h"

namespace game {

void GameBoxes::Connecting(bool show, std::string_view message, EConnectingAnchor anchor) {
    auto& indicator = UIRoot::Instance()->Connecting();
    indicator.SetPosition(anchor);
    indicator.SetHint(message);
    indicator.SetActive(show);
}

void GameBoxes::ShowMessageBox(const MessageBoxArguments& arguments) {
    auto& screens = Game::UIManager();
    screens.GetUIInstance<UIMessageBox>(UIMessageBox::AssetName, {screens.AsEntity(), [=](UIMessageBox& box) {
                                                                      box.InitArguments(arguments);
                                                                      box.Open();
                                                                  }});
}

void GameBoxes::ShowMessageBoxWithMsg(std::string msg, Action<> onConfirm) {
    ShowMessageBox(MessageBoxDirectly(std::move(msg), std::move(onConfirm)));
}
void GameBoxes::ShowChoice(std::string msg, Action<> onConfirm, Action<> onCancel) {
    ShowMessageBox(MessageBoxDirectly(std::move(msg), std::move(onConfirm), std::move(onCancel)));
}
void GameBoxes::ShowQuitGameMessage() {
    ShowMessageBox(MessageBoxTable("2197", "2198", &Engine::QuitGame, [] {}));
}

void GameBoxes::ShowPopupDirectly(const std::string& content) { UIRoot::Instance()->PopupMessage().Show(content); }

void GameBoxes::ShowHttpErrorMessage(const EventArguments& arguments) {
    auto* status = arguments.Get<int>(0);
    ShowMessageBox("253", &Game::ReStart, status ? *status : -1);
    Connecting(false);
}
void GameBoxes::ShowDataParseErrorMessage() {
    ShowMessageBox("252", &Game::ReStart);
    Connecting(false);
}
void GameBoxes::ShowCatalogMismatch() { ShowMessageBox("PATCH_NOT_MATCH", &Game::ReStart); }

}  // namespace game
