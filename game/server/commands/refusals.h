// Refusals that many commands handle alike. In their order, the player reads "There is no room left in your bag",
// "Not enough items", "This is no longer for sale", "You cannot buy this yet" and "There was nothing to claim".
#pragma once
#include "game/server/command.h"
#include "game/server/records/return_code_custom.h"

namespace game::refusals {

inline const CodeRow inventoryFull{EReturnCodeCustom::INVENTORY_SPACE_NOT_ENOUGH, action::MessageBox("1512")};
inline const CodeRow notEnoughItems{EReturnCodeCustom::NOT_ENOUGH_ITEM_ERROR, action::MessageBox("326")};
inline const CodeRow notForSale{EReturnCodeCustom::PRODUCT_NOT_SALE, action::MessageBox("1514")};
inline const CodeRow notUnlocked{EReturnCodeCustom::MALL_CONDITION_ERROR, action::MessageBox("3671")};
inline const CodeRow alreadyReceived{EReturnCodeCommon::REPEAT_OPERATION, action::MessageBox("1836")};

}  // namespace game::refusals
