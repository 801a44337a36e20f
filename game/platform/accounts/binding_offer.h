// Before somebody pays who could lose the account with the phone: an outside account is offered.
#pragma once
#include <memory>
#include "game/common.h"
#include "runtime/base/action.h"

namespace game {

// True once the player has decided; at once if there is nothing to offer.
Shared<const bool> OfferBinding();

void OpenBindingWindow(Action<> onClosed);

}  // namespace game
