// A rounded rectangle with gradient, border and shadow, for panels, buttons and bars without an image.
#pragma once
#include "runtime/ui/graphic.h"

namespace rt {

class Box : public Graphic {
    COMPONENT(Box, Graphic)
    FIELDS(bottom, radius, border, edge, shadow, shadowSoftness, shadowOffset)

public:
    void Paint(Painter& painter) override;
    Rect PaintedArea() const override;

    // Call Changed() after modifying these on a live box.
    Color bottom{1, 1, 1, 0};  // bottom color of the gradient, also below a transparent top; alpha 0 disables it
    float radius = 0, border = 0;
    Color edge;  // border color
    // Without softness the shadow is a solid box, for example the thickness of a button.
    Color shadow{0, 0, 0, 0};
    float shadowSoftness = 0;
    Vector2 shadowOffset;
    using Graphic::Changed;
};

}  // namespace rt
