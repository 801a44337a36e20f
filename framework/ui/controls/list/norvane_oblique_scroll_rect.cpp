#include "framework/ui/controls/list/norvane_oblique_scroll_rect.h"

#include "runtime/base/type.h"

namespace Norvane {

REGISTER(NorvaneObliqueScrollRect)

void NorvaneObliqueScrollRect::SetNormalizedPosition(Axis axis, float to) {
    if (axis == Axis::Vertical) ScrollView::SetNormalizedPosition(axis, to);
    else if (content) content->SetAnchoredPosition(content->AnchoredPosition() + Vector2{WayTo(axis, to), 0});
}

// Always from where it is, so that it never leaves its line.
void NorvaneObliqueScrollRect::MoveContent(Vector2 to) {
    Vector2 from = content->AnchoredPosition();
    ScrollView::MoveContent(from + Guide(to - from));
}

}  // namespace Norvane
