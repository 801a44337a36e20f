#pragma once
#include "framework/forward.h"
#include "runtime/motion/particles.h"

namespace Norvane {

class ParticleUtils {
public:
    // Seconds until the last particle dies, including child systems. Invisible systems count as 0.
    static float GetDuration(const ParticleSystem& particleSystem);
    // Makes an effect show above a screen, and plays it.
    static void SetUIEffect(ParticleSystem& particleSystem, int baseSortingOrder, Vector3 scale, bool useUnscaledTime = false,
                            bool scaleIncludeSource = false);
};

}  // namespace Norvane
