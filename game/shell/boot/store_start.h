// Tells the phone's store what the shop sells: before that nothing can be bought. It tries again if the store is not ready.
#pragma once

namespace game {

void InitIAPManager();

}  // namespace game
