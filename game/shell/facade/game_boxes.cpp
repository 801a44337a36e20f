/*
 * Puts up the shell's message boxes, toasts, connecting indicator and player notices. The box
 * functions turn their texts and actions into one set of arguments and meet in OpenBox, which
 * picks the sound and opens the window. The handlers for failed requests also give input back,
 * since the player must be able to press the restart button. Experience and level-up notices pass
 * through OpenOrDefer, which either opens them or stores an action for the result screen,
 * depending on the delay flag.
 */
#include "game/shell/facade/game_boxes.h"

#include "framework/core/engine.h"
#include "framework/core/event_manager.h"
#include "framework/ui/controls/norvane_clickable_base.h"
#include "framework/ui/ui_manager.h"
#include "game/player/records/player_data.h"
#include "game/player/records/player_stats.h"
#include "game/shell/game.h"
#include "game/shell/per_session.h"
#include "game/shell/ui_connecting.h"
#include "game/shell/ui_root.h"
#include "game/ui/common/news_box.h"
#include "game/ui/common/notices/notice_windows.h"
#include "game/ui/common/popup_message.h"
#include "game/ui/common/popups/ui_player_level_up.h"
#include "game/ui/common/ui_message_box.h"
#include "game/ui/open_screen.h"

namespace game {
namespace {

constexpr auto refusalSound = "sou_003", newsSound = "sou_030";

PerSession<bool> delayNotice;
// Holds a single action, so storing a new one replaces the last.
PerSession<Action<Action<>>> delayShowNotice;

// Opens the window now, or defers it while notices are delayed.
void OpenOrDefer(UICanvasBase& window, Action<> onClose) {
    if (!*delayNotice) {
        window.Open(std::move(onClose));
        return;
    }
    delayShowNotice = Action<Action<>>(&window, [&window, onClose](Action<> next) {
        *delayShowNotice = {};
        // The notice's own callback runs first, then the continuation passed in by the result
        // screen.
        auto onClosed = [=] {
            onClose();
            next();
        };
        window.Open({&window, onClosed});
    });
}

// Only a box with one button plays a sound; a choice opens silently. The arguments are copied into
// the callback, so the box does not depend on the caller's object still existing.
void OpenBox(const MessageBoxArguments& arguments, const char* sound) {
    if (!arguments.OnCancelButtonClicked) NorvaneClickableBase::PlayClickSound(sound);
    auto open = [=](UIMessageBox& box) {
        box.InitArguments(arguments);
        box.Open();
    };
    auto& screens = Game::UIManager();
    screens.GetUIInstance<UIMessageBox>(UIMessageBox::AssetName, {screens.AsEntity(), open}, UIMessageBox::Lifetime);
}

}  // namespace

// Position and hint are set before the indicator is switched on, so it does not appear with those
// of the previous request.
void GameBoxes::Connecting(bool show, std::string_view message, EConnectingAnchor anchor) {
    auto& indicator = UIRoot::Instance()->Connecting();
    indicator.SetPosition(anchor);
    indicator.SetHint(message);
    indicator.SetActive(show);
}

// A box with one button says why something is not possible.
void GameBoxes::ShowMessageBox(const MessageBoxArguments& arguments) { OpenBox(arguments, refusalSound); }
// Differs from ShowMessageBox only in its sound, as it brings news and not a refusal.
void ShowNews(const MessageBoxArguments& box) { OpenBox(box, newsSound); }
void ShowNewsWithMsg(std::string msg, Action<> onConfirm) { ShowNews(MessageBoxDirectly(std::move(msg), std::move(onConfirm))); }

void GameBoxes::ShowMessageBoxWithMsg(std::string msg, Action<> onConfirm) {
    ShowMessageBox(MessageBoxDirectly(std::move(msg), std::move(onConfirm)));
}
void GameBoxes::ShowChoice(std::string msg, Action<> onConfirm, Action<> onCancel) {
    ShowMessageBox(MessageBoxDirectly(std::move(msg), std::move(onConfirm), std::move(onCancel)));
}
void GameBoxes::ShowQuitGameMessage() {
    // The empty lambda still counts as a second action and gives the box its cancel button; an
    // empty Action would leave only the button that quits.
    ShowMessageBox(MessageBoxTable("2197", "2198", &Engine::QuitGame, [] {}));  // "Quit", "Quit the game?"
}

void GameBoxes::ShowPopupDirectly(const std::string& content) {
    // Toasts do not pass through OpenBox, so the sound is played here.
    NorvaneClickableBase::PlayClickSound(refusalSound);
    UIRoot::Instance()->PopupMessage().Show(content);
}

namespace {

// The failed flow may have disabled input, and the box is the only way out.
void RestoreInput() {
    EnableInput();
    Game::Connecting(false);
}

}  // namespace

void GameBoxes::ShowHttpErrorMessage(const EventArguments& arguments) {
    auto* status = arguments.Get<int>(0);
    // The event may come without a status. A status of 503 shows "(503)" in the message, a missing
    // one "(-1)".
    ShowMessageBox("253", &Game::ReStart, status ? *status : -1);  // "The connection was lost ({0})"
    RestoreInput();
}
void GameBoxes::ShowDataParseErrorMessage() {
    ShowMessageBox("252", &Game::ReStart);  // "The request could not be completed"
    RestoreInput();
}
// It uses built-in texts, because the failure may be a missing message table.
void GameBoxes::ShowFatalError() {
    MessageBoxDefaultResString box("FATAL_ERROR", &Game::ReStart);
    box.CanvasLayerMax = true;
    RestoreInput();
    ShowMessageBox(box);
}

void GameBoxes::ShowCatalogMismatch() { ShowMessageBox("PATCH_NOT_MATCH", &Game::ReStart); }

void GameBoxes::ShowPlayerExpAdd(float oldPercent, float newPercent, Action<> onClose) {
    // With equal values nothing opens and onClose is not called, so a caller must not wait for it
    // in that case.
    if (oldPercent == newPercent) return;
    auto open = [=](UINoticePlayerExpAdd& notice) {
        notice.Set(oldPercent, newPercent);
        OpenOrDefer(notice, onClose);
    };
    auto& screens = Game::UIManager();
    screens.GetUIInstance<UINoticePlayerExpAdd>(UINoticePlayerExpAdd::AssetName, {screens.AsEntity(), open});
}

// The levels are copied now, so a deferred popup still shows this change. Going from 5 to 7 opens
// one popup with both numbers; 5 to 5 opens none, and onClose does not run.
void GameBoxes::ShowPlayerLevelUp(Action<> onClose) {
    auto& stats = *Game::PlayerData()->stats;
    int before = stats.beforeLevel, now = stats.level;
    if (before == now) return;
    WithScreen<UIPlayerLevelUp>([=](UIPlayerLevelUp& popup) {
        popup.Init(before, now);
        OpenOrDefer(popup, onClose);
    });
}

bool GameBoxes::DelayNotice() { return *delayNotice; }
// Turning the delay off does not run a stored notice. The result screen has to fetch it with
// DelayShowNotice and run it.
void GameBoxes::SetDelayNotice(bool delay) { delayNotice = delay; }
// Returns a reference to the stored action itself, so a later UpdateDelayShow changes what the
// caller sees.
const Action<Action<>>& GameBoxes::DelayShowNotice() { return *delayShowNotice; }
void GameBoxes::UpdateDelayShow(Action<Action<>> action) { delayShowNotice = std::move(action); }

}  // namespace game
