/*
 * Hides, shows or locks the screen that contains the menu, and does nothing if Awake found no such
 * screen.
 */
#include "game/ui/common/menus/ui_menu_base.h"

namespace game {

REGISTER(UIMenuBase)

void UIMenuBase::DisableParentCanvas() {
    if (parent) Game::UIManager().SetHiddenBehindTop(*parent, true);
}

void UIMenuBase::EnableParentCanvas() {
    if (parent) Game::UIManager().SetHiddenBehindTop(*parent, false);
}

void UIMenuBase::SetParentLocked(bool locked) {
    if (!parent) return;
    if (locked) parent->Lock();
    else parent->Unlock();
}

}  // namespace game
