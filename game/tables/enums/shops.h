#pragma once
#include "game/common.h"
#include "runtime/base/enumeration.h"

namespace game {

ENUM(EShopType, Shop, WorldWar, WorldWar_Special, Collab)
ENUM(EShopResetType, None, Day, Week, Month)

// The trigger of a pop-up offer.
ENUM(EMallPopUpType, UpgradeStarSoul = 1, GachaCore10006, GachaCore10019, GachaCore10018, MainQuestClear, UpgradeStarTopLevel)

}  // namespace game
