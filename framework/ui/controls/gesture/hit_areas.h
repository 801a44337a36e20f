// Areas that take touches and show nothing.
#pragma once
#include <vector>
#include "runtime/ui/graphic.h"

namespace Norvane {

using namespace rt;

// All of its rectangle.
class EmptyGraphicSensor : public Graphic {
    COMPONENT(EmptyGraphicSensor, Graphic)
    FIELDS()
};

// What lies outside the polygon goes through to whatever is behind.
class Polygon2DSensor : public Graphic {
    COMPONENT(Polygon2DSensor, Graphic)
    FIELDS(polygonCollider)

public:
    bool Hits(Vector2 point) const override;

    std::vector<Vector2> polygonCollider;  // its corners, from the pivot; without any it is the rectangle
};

}  // namespace Norvane
