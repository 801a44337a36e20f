// Initializes the device's store with the shop's product ids, retrying if it is not ready. Required before any purchase.
#pragma once

namespace game {

void InitIAPManager();

}  // namespace game
