#include "game/ui/common/menus/ui_menu_base.h"

#include "game/shell/components/blur_capture.h"

namespace game {

REGISTER(UIMenuBase)

void UIMenuBase::DisableParentCanvas() {
    if (parent) StartRoutine(this, "disable", IfRunning::Replace, StopWhen::Destroyed, DisableCanvasAfterCapture(parent));
}

void UIMenuBase::EnableParentCanvas() {
    StopRoutines(this, "disable");
    if (parent) parent->Canvas().SetEnabled(true);
}

void UIMenuBase::SetParentLocked(bool locked) {
    if (!parent) return;
    if (locked) parent->Lock();
    else parent->Unlock();
}

}  // namespace game
