// Press feedback: scales a control while it is held.
#pragma once
#include "framework/forward.h"
#include "runtime/base/fields.h"
#include "runtime/base/math.h"
#include "runtime/motion/ease.h"

namespace Norvane {

struct UIScaleTweener {
    // Both set the control's z scale to 0.
    void OnPointerDown(Transform& transform) const;
    void OnPointerUp(Transform& transform) const;

    bool useScaleTweener = true;
    Vector2 onReleasedScale{1, 1}, onPressedScale{1.15f, 1.15f};
    float duration = 0.15f;
    Ease easingMethod = Ease::OutSine;  // of the release
    FIELDS(useScaleTweener, onReleasedScale, onPressedScale, duration, easingMethod)
};

}  // namespace Norvane
