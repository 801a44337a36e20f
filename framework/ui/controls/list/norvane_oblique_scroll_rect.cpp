/*
 * Keeps scrolled content on a slanted line by deriving the sideways movement from the vertical
 * one, both for jumps to a normalized position and for relative moves.
 */
#include "framework/ui/controls/list/norvane_oblique_scroll_rect.h"

#include "runtime/base/type.h"

namespace Norvane {

REGISTER(NorvaneObliqueScrollRect)

void NorvaneObliqueScrollRect::SetNormalizedPosition(Axis axis, float to) {
    if (!content) return;
    Vector2 offset;
    if (axis == Axis::Horizontal) offset.x = OffsetTo(axis, to);
    else {
        offset.y = OffsetTo(axis, to);
        // Goes to the side where the line starts, then adds the slant for the distance from the
        // top: 1000 down at slope 2 gives -500.
        if (slope != 0) offset.x = OffsetTo(Axis::Horizontal, slope < 0) + ConstrainMovement({0, offset.y - OffsetTo(axis, 1)}).x;
        StopMovement();
    }
    content->SetAnchoredPosition(content->AnchoredPosition() + offset);
}

// Moves relative to the current position, so the content stays on its line.
void NorvaneObliqueScrollRect::SetContentAnchoredPosition(Vector2 to) {
    Vector2 from = content->AnchoredPosition();
    ScrollView::SetContentAnchoredPosition(from + ConstrainMovement(to - from));
}

}  // namespace Norvane
