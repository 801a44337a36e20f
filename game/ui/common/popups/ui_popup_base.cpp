/*
 * Guards the canvas's Open and Close with the isOpen flag, which BeginClose clears first, so that
 * a second or nested Close stops before it reaches the canvas.
 */
#include "game/ui/common/popups/ui_popup_base.h"

namespace game {

REGISTER(UIPopupBase)

void UIPopupBase::Open(Action<> closed) {
    BeginOpen();
    UICanvasBase::Open(std::move(closed));
}

void UIPopupBase::Close() {
    if (BeginClose()) UICanvasBase::Close();
}

void UIPopupBase::BeginOpen() {
    if (!isOpen && tweenPlayer && tweenPlayer->IsPlaying()) tweenPlayer->Rewind();
    isOpen = true;
}

bool UIPopupBase::BeginClose() {
    if (!std::exchange(isOpen, false)) return false;
    StopRoutines(this, "show");
    return true;
}

}  // namespace game
