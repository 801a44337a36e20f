/*
 * Two rank scales for player battles; Silver, Gold and Diamond have equal numbers in both.
 */
#pragma once
#include "game/common.h"
#include "runtime/base/enumeration.h"

namespace game {

ENUM(EPvpTierClass, None, Copper, Silver, Gold, Diamond)
ENUM(EPVPRank, Bronze = 1, Silver, Gold, Diamond)

}  // namespace game
