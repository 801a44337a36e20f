// How a control answers a finger: it grows while it is pressed.
#pragma once
#include "runtime/base/fields.h"
#include "runtime/base/math.h"
#include "runtime/motion/ease.h"

namespace rt {
class Transform;
}

namespace Norvane {

using namespace rt;

struct UIScaleTweener {
    // Either leaves the control without depth: its scale along z is 0.
    void OnPointerDown(Transform& transform) const;
    void OnPointerUp(Transform& transform) const;

    bool useScaleTweener = true;
    Vector2 onReleasedScale{1, 1}, onPressedScale{1.15f, 1.15f};
    float duration = 0.15f;
    Ease easingMethod = Ease::OutSine;  // of the release
    FIELDS(useScaleTweener, onReleasedScale, onPressedScale, duration, easingMethod)
};

}  // namespace Norvane
