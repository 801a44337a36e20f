// A round rectangle with shading, border and shadow: what panels, buttons and bars are built from without any picture.
#pragma once
#include "runtime/ui/graphic.h"

namespace rt {

class Box : public Graphic {
    COMPONENT(Box, Graphic)
    FIELDS(bottom, radius, border, edge, shadow, shadowSoftness, shadowOffset)

public:
    void Paint(Painter& painter) override;
    Rect PaintedArea() const override;

    // Whoever changes one of these on a live box says so with Changed.
    Color bottom{1, 1, 1, 0};  // shaded down to it, where it has one
    float radius = 0, border = 0;
    Color edge;  // of the border
    // Without softness it is a second box beneath, such as the thickness of a button.
    Color shadow{0, 0, 0, 0};
    float shadowSoftness = 0;
    Vector2 shadowOffset;
    using Graphic::Changed;
};

}  // namespace rt
