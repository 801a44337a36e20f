// One reward of a lucky bag in the shop.
#pragma once
#include "game/common.h"

namespace game {

// Unused interface (docs/architecture.md)
struct LuckyBagData {
    int bagNum = 0, rewardType = 0, rewardId = 0, rewardQty = 0;
    FIELDS(bagNum, rewardType, rewardId, rewardQty)
};

}  // namespace game
