// Shakes a transform around its position and puts it back at the end.
#pragma once
#include "runtime/motion/transform_tweens.h"

namespace rt {

// Writes the absolute local position for its whole length. Strength is the largest offset on each axis, vibrato the number
// of swings per second, and randomness how many degrees a swing may deviate from the opposite of the previous one.
// The pattern is derived from the start position and draws from no random stream, so game rules may depend on it.
Tween ShakePosition(const TransformRef& what, double seconds, Vector3 strength, int vibrato = 10, float randomness = 90,
                    bool fadeOut = true);

}  // namespace rt
