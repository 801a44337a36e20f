// Enlarges a rectangle once, in Awake, by the ratio between the screen's aspect ratio and its own.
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
