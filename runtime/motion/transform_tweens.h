// Tweens for transforms and rect transforms.
#pragma once
#include "runtime/motion/tween.h"
#include "runtime/ui/rect_transform.h"

namespace rt {

using TransformRef = Ref<Transform>;
using RectRef = Ref<RectTransform>;

Tween MoveWorld(const TransformRef& what, Vector3 to, double seconds);
Tween MoveLocal(const TransformRef& what, Vector3 to, double seconds);
Tween ScaleTo(const TransformRef& what, Vector3 to, double seconds);
Tween ScaleTo(const TransformRef& what, float to, double seconds);  // all three axes
// Single axis. The others are untouched, so tweens on different axes can run together.
Tween MoveWorldX(const TransformRef& what, float to, double seconds);
Tween MoveWorldY(const TransformRef& what, float to, double seconds);
Tween MoveWorldZ(const TransformRef& what, float to, double seconds);
Tween MoveLocalX(const TransformRef& what, float to, double seconds);
Tween MoveLocalY(const TransformRef& what, float to, double seconds);
Tween MoveLocalZ(const TransformRef& what, float to, double seconds);
Tween ScaleToX(const TransformRef& what, float to, double seconds);
Tween ScaleToY(const TransformRef& what, float to, double seconds);
Tween ScaleToZ(const TransformRef& what, float to, double seconds);

// Shortest: at most 180 degrees per axis. Full: the angles as given, including whole turns. The other two add to the
// current rotation, about the world or the local axes.
ENUM(RotateMode, Shortest, Full, AddInWorld, AddLocal)
Tween RotateWorld(const TransformRef& what, Vector3 degrees, double seconds, RotateMode mode = RotateMode::Shortest);
Tween RotateLocal(const TransformRef& what, Vector3 degrees, double seconds, RotateMode mode = RotateMode::Shortest);
Tween RotateWorld(const TransformRef& what, Quaternion to, double seconds);
Tween RotateLocal(const TransformRef& what, Quaternion to, double seconds);

Tween MoveAnchored(const RectRef& what, Vector2 to, double seconds);
Tween Resize(const RectRef& what, Vector2 sizeDelta, double seconds);
Tween MovePivot(const RectRef& what, Vector2 to, double seconds);
// Single axis. The other is pinned to its value at the time the tween was created.
Tween MoveAnchoredX(const RectRef& what, float to, double seconds);
Tween MoveAnchoredY(const RectRef& what, float to, double seconds);
Tween ResizeX(const RectRef& what, float to, double seconds);
Tween ResizeY(const RectRef& what, float to, double seconds);
Tween MovePivotX(const RectRef& what, float to, double seconds);
Tween MovePivotY(const RectRef& what, float to, double seconds);

}  // namespace rt
