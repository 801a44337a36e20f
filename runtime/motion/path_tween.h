// A way through several points at an even pace: along a smooth line, or straight from one to the next.
#pragma once
#include "runtime/motion/transform_tweens.h"

namespace rt {

ENUM(PathKind, Straight, Smooth)

// From where it is at its first step, or from the point given with From.
Tween MoveWorldAlong(const TransformRef& what, std::vector<Vector3> points, double seconds, PathKind kind = PathKind::Smooth);
Tween MoveLocalAlong(const TransformRef& what, std::vector<Vector3> points, double seconds, PathKind kind = PathKind::Smooth);

}  // namespace rt
