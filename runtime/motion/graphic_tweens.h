// Ready-made tweens for what shows on a canvas.
#pragma once
#include "runtime/motion/tween.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/graphic.h"

namespace rt {

Tween ColorTo(const Ref<Graphic>& what, Color to, double seconds);
Tween FadeTo(const Ref<Graphic>& what, float alpha, double seconds);
Tween FadeTo(const Ref<CanvasGroup>& what, float alpha, double seconds);

}  // namespace rt
