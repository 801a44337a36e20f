#include "framework/ui/controls/gesture/hit_areas.h"

#include "runtime/base/type.h"

namespace Norvane {

REGISTER(EmptyGraphicSensor)
REGISTER(Polygon2DSensor)

// Even-odd rule: a ray to the right crosses an odd number of edges.
bool Polygon2DSensor::Hits(Vector2 point) const {
    if (polygonCollider.empty()) return Graphic::Hits(point);
    bool inside = false;
    for (Vector2 a = polygonCollider.back(); Vector2 b : polygonCollider) {
        if ((a.y > point.y) != (b.y > point.y) && point.x < a.x + (b.x - a.x) * (point.y - a.y) / (b.y - a.y)) inside = !inside;
        a = b;
    }
    return inside;
}

}  // namespace Norvane
