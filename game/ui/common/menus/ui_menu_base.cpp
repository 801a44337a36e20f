#include "game/ui/common/menus/ui_menu_base.h"

#include "framework/ui/camera_helper.h"

namespace game {

REGISTER(UIMenuBase)

void UIMenuBase::DisableParentCanvas() {
    if (parent) StartRoutine(this, "disable", Again::Replace, Tie::Life, DisableAfterRendering());
}

Routine UIMenuBase::DisableAfterRendering() {
    co_await Until([] { return !Game::UIManager().UICameraHelper().IsRendering; });
    parent->Canvas().SetEnabled(false);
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
