// How a movement gathers speed and comes to rest.
#pragma once
#include "runtime/base/enumeration.h"

namespace rt {

// Templates store the number or the name. Own: a curve that comes with it.
ENUM(Ease, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InQuart, OutQuart,
     InOutQuart, InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo, InCirc, OutCirc, InOutCirc, InBack, OutBack,
     InOutBack, Own = 37)

// How much of the way is done when that much of the time, 0 to 1, has passed. Back leaves 0 to 1 for a while.
double Eased(Ease ease, double time);

}  // namespace rt
