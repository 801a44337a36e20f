// Draws the ParticleSystem of its object on a canvas, as soft dots. A system with a RectTransform adds one automatically.
// It draws in the order of the nearest sorting group on its object or an ancestor.
#pragma once
#include "runtime/ui/graphic.h"

namespace rt {

class ParticleGraphic : public Graphic {
    COMPONENT(ParticleGraphic, Graphic)
    FIELDS()

public:
    ParticleGraphic() { raycastTarget = false; }
    void Paint(Painter& painter) override;
    Rect PaintedArea() const override;
    bool IsEffect() const override { return true; }
    bool Hits(Vector2) const override { return false; }
};

}  // namespace rt
