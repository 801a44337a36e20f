// Overlays shown by the shell: message boxes, toasts, the connecting indicator, and experience and level-up notices.
#pragma once
#include "game/common.h"
#include "game/shell/facade/game_texts.h"
#include "runtime/base/action.h"
#include "runtime/base/enumeration.h"

namespace game {

ENUM(EConnectingAnchor, Center, Left)

struct GameBoxes {
    // A flag, not a counter: the first response hides it for all pending requests.
    static void Connecting(bool show) { Connecting(show, "", EConnectingAnchor::Center); }
    static void Connecting(bool show, std::string_view message, EConnectingAnchor anchor = EConnectingAnchor::Left);

    // Each call opens its own window.
    static void ShowMessageBox(const MessageBoxArguments& arguments);
    // A message and a button. With a second action there is a second button.
    template <class... T> static void ShowMessageBox(std::string_view messageId, Action<> onConfirm, const T&... messageArgs) {
        ShowMessageBoxWithMsg(GameTexts::GetMessage(messageId, messageArgs...), std::move(onConfirm));
    }
    template <class... T>
    static void ShowMessageBox(std::string_view messageId, Action<> onConfirm, Action<> onCancel, const T&... messageArgs) {
        ShowChoice(GameTexts::GetMessage(messageId, messageArgs...), std::move(onConfirm), std::move(onCancel));
    }
    static void ShowMessageBoxWithMsg(std::string msg, Action<> onConfirm);
    static void ShowQuitGameMessage();

    // Shows a toast.
    template <class... T> static void ShowPopup(std::string_view messageId, const T&... messageArgs) {
        ShowPopupDirectly(GameTexts::GetMessage(messageId, messageArgs...));
    }
    static void ShowPopupDirectly(const std::string& content);

    // Handlers for fatal errors: each shows a box that restarts the game.
    static void ShowHttpErrorMessage(const EventArguments& arguments);
    static void ShowDataParseErrorMessage();
    static void ShowCatalogMismatch();
    // For a flow that has thrown and cannot continue:  co_await OnError(&Game::ShowFatalError);
    static void ShowFatalError();

    static void ShowPlayerExpAdd(float oldPercent, float newPercent, Action<> onClose = {});
    static void ShowPlayerLevelUp(Action<> onClose = {});
    // While a result screen is shown, these two notices are deferred. The result screen then runs the stored action, passing
    // the callback to run afterwards.
    static bool DelayNotice();
    static void SetDelayNotice(bool delay);
    static const Action<Action<>>& DelayShowNotice();
    static void UpdateDelayShow(Action<Action<>> action);

private:
    static void ShowChoice(std::string msg, Action<> onConfirm, Action<> onCancel);
};

}  // namespace game
