// Offers to bind a third-party account before a purchase, so that losing the device does not lose the account.
#pragma once
#include <memory>
#include "game/common.h"
#include "runtime/base/action.h"

namespace game {

// True once the player has decided; at once if there is nothing to offer.
Shared<const bool> OfferBinding();

void OpenBindingWindow(Action<> onClosed);

}  // namespace game
