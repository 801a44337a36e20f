// Easing functions.
#pragma once
#include "runtime/base/enumeration.h"

namespace rt {

// Templates store the number or the name. Custom uses a custom curve.
ENUM(Ease, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InQuart, OutQuart,
     InOutQuart, InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo, InCirc, OutCirc, InOutCirc, InBack, OutBack,
     InOutBack, Custom = 37)

// Maps normalized time (0 to 1) to progress. The Back eases overshoot that range.
double Eased(Ease ease, double time);

}  // namespace rt
