// A message box that reports a success or explains something. Other boxes with one button, from Game::ShowMessageBox, sound like
// a refusal.
#pragma once
#include "game/common.h"
#include "game/shell/facade/game_texts.h"
#include "runtime/base/action.h"

namespace game {

void ShowNews(const MessageBoxArguments& box);
void ShowNewsWithMsg(std::string msg, Action<> onConfirm);
template <class... T> void ShowNews(std::string_view messageId, Action<> onConfirm, const T&... messageArgs) {
    ShowNewsWithMsg(GameTexts::GetMessage(messageId, messageArgs...), std::move(onConfirm));
}

}  // namespace game
