// Enlarges a rectangle by the ratio between the window's aspect ratio and its own, also after the window was resized.
#pragma once
#include "framework/forward.h"
#include "runtime/object/component.h"

namespace Norvane {

class ShrinkRectTransform : public Component {
    COMPONENT(ShrinkRectTransform, Component)
    FIELDS(target)

protected:
    void Awake() override;

private:
    Ref<RectTransform> target;  // defaults to its own
};

}  // namespace Norvane
