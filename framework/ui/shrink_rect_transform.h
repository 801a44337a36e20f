// Enlarges a picture once, when it wakes, by as much as the screen's shape differs from its own.
#pragma once
#include "runtime/object/component.h"

namespace rt {
class RectTransform;
}

namespace Norvane {

using namespace rt;

class ShrinkRectTransform : public Component {
    COMPONENT(ShrinkRectTransform, Component)
    FIELDS(target)

protected:
    void Awake() override;

private:
    Ref<RectTransform> target;  // else its own
};

}  // namespace Norvane
