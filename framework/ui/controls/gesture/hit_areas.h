// Invisible areas that receive touches.
#pragma once
#include <vector>
#include "framework/forward.h"
#include "runtime/ui/graphic.h"

namespace Norvane {

// Receives touches in its whole rectangle.
class EmptyGraphicSensor : public Graphic {
    COMPONENT(EmptyGraphicSensor, Graphic)
    FIELDS()
};

// Touches outside the polygon pass through.
class Polygon2DSensor : public Graphic {
    COMPONENT(Polygon2DSensor, Graphic)
    FIELDS(polygonCollider)

public:
    bool Hits(Vector2 point) const override;

    std::vector<Vector2> polygonCollider;  // vertices relative to the pivot; empty means the whole rectangle
};

}  // namespace Norvane
