/*
 * Plays the press and release feedback of a control as scale tweens, unless it is switched off.
 */
#include "framework/core/tween/ui_scale_tweener.h"

#include "runtime/base/type.h"
#include "runtime/motion/transform_tweens.h"

namespace Norvane {

REGISTER(UIScaleTweener)

namespace {

void Scale(Transform& transform, Vector2 to, float duration, Ease ease) {
    // Tweens still running on the transform are finished first, so a quick release does not
    // compete with the press for the scale.
    CompleteTweens(&transform, Calls::None);
    ScaleTo(&transform, Vector3(to), duration).SetEase(ease).SetUnscaled();
}

}  // namespace

void UIScaleTweener::OnPointerDown(Transform& transform) const {
    if (useScaleTweener) Scale(transform, onPressedScale, duration, Ease::OutSine);
}

void UIScaleTweener::OnPointerUp(Transform& transform) const {
    if (useScaleTweener) Scale(transform, onReleasedScale, duration, easingMethod);
}

}  // namespace Norvane
