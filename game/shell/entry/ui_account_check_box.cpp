/*
 * Registers the window's component type; its operations are empty inline methods.
 */
#include "game/shell/entry/ui_account_check_box.h"

namespace game {

REGISTER(UIAccountCheckBox)

}  // namespace game
