#include "framework/ui/controls/list/norvane_oblique_scroll_rect.h"

#include "runtime/base/type.h"

namespace Norvane {

REGISTER(NorvaneObliqueScrollRect)

void NorvaneObliqueScrollRect::SetNormalizedPosition(Axis axis, float to) {
    if (!content) return;
    Vector2 way;
    if (axis == Axis::Horizontal) way.x = WayTo(axis, to);
    else {
        way.y = WayTo(axis, to);
        if (slope != 0) way.x = WayTo(Axis::Horizontal, slope < 0) + Guide({0, way.y - WayTo(axis, 1)}).x;
        StopMovement();
    }
    content->SetAnchoredPosition(content->AnchoredPosition() + way);
}

// Moves relative to the current position, so the content stays on its line.
void NorvaneObliqueScrollRect::MoveContent(Vector2 to) {
    Vector2 from = content->AnchoredPosition();
    ScrollView::MoveContent(from + Guide(to - from));
}

}  // namespace Norvane
