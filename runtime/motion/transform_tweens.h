// Ready-made tweens for whatever has a place.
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
// One axis; the others are left alone, so that tweens of several axes may run together.
Tween MoveWorldX(const TransformRef& what, float to, double seconds);
Tween MoveWorldY(const TransformRef& what, float to, double seconds);
Tween MoveWorldZ(const TransformRef& what, float to, double seconds);
Tween MoveLocalX(const TransformRef& what, float to, double seconds);
Tween MoveLocalY(const TransformRef& what, float to, double seconds);
Tween MoveLocalZ(const TransformRef& what, float to, double seconds);
Tween ScaleToX(const TransformRef& what, float to, double seconds);
Tween ScaleToY(const TransformRef& what, float to, double seconds);
Tween ScaleToZ(const TransformRef& what, float to, double seconds);

// Shortest: at most half a turn about each axis. Full: as many turns as the angles say. The other two add a turn to the
// rotation that there is, about the world's axes or its own.
ENUM(TurnMode, Shortest, Full, AddInWorld, AddLocal)
Tween TurnWorld(const TransformRef& what, Vector3 degrees, double seconds, TurnMode mode = TurnMode::Shortest);
Tween TurnLocal(const TransformRef& what, Vector3 degrees, double seconds, TurnMode mode = TurnMode::Shortest);
Tween TurnWorld(const TransformRef& what, Quaternion to, double seconds);
Tween TurnLocal(const TransformRef& what, Quaternion to, double seconds);

Tween MoveAnchored(const RectRef& what, Vector2 to, double seconds);
Tween Resize(const RectRef& what, Vector2 sizeDelta, double seconds);
Tween MovePivot(const RectRef& what, Vector2 to, double seconds);
// One axis; the other is held where it was when the tween was made.
Tween MoveAnchoredX(const RectRef& what, float to, double seconds);
Tween MoveAnchoredY(const RectRef& what, float to, double seconds);
Tween ResizeX(const RectRef& what, float to, double seconds);
Tween ResizeY(const RectRef& what, float to, double seconds);
Tween MovePivotX(const RectRef& what, float to, double seconds);
Tween MovePivotY(const RectRef& what, float to, double seconds);

}  // namespace rt
