// Three quality scales: unit color, item color and rarity.
#pragma once
#include "framework/core/utils/enum_utils.h"
#include "framework/ui/controls/text/value_attributes.h"
#include "game/common.h"

namespace game {

ENUM(EQualityColor, None = -1, White, Green, Blue, Orange, Purple, Golden, Red, Rainbow)

// Each value is one less than the EQualityColor of the same name.
ENUM(EItemColor, Grey = -1, Green, Blue, Orange, Purple, Golden, Red, Rainbow)
ATTRIBUTES(EItemColor, StringAttribute, {Green, "217"}, {Blue, "218"}, {Orange, "219"}, {Purple, "220"}, {Golden, "221"},
           {Red, "490"}, {Rainbow, "465"})

// Green is N, Rainbow is LR.
ENUM(ERarity, N, R, SR, SSR, UR, MR, LR)
ATTRIBUTES(ERarity, StringAttribute, {N, "1313"}, {R, "1314"}, {SR, "1315"}, {SSR, "1316"}, {UR, "1317"}, {MR, "1347"},
           {LR, "3684"})

}  // namespace game
