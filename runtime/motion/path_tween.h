// Moves through several points at constant speed, along a spline or straight segments.
#pragma once
#include "runtime/motion/transform_tweens.h"

namespace rt {

ENUM(PathKind, Straight, Smooth)

// Starts at the position at its first step, or at the one given with From.
Tween MoveLocalAlong(const TransformRef& what, std::vector<Vector3> points, double seconds, PathKind kind = PathKind::Smooth);

}  // namespace rt
