// A scroll view whose content moves along a slanted line.
#pragma once
#include "framework/forward.h"
#include "runtime/ui/scroll_view.h"

namespace Norvane {

// Only the vertical range is limited; the horizontal position follows the slope unless it is set explicitly. Setting a vertical
// position puts the content back on its line, which starts at the first row: on the left, or on the right for a negative
// slope.
class NorvaneObliqueScrollRect : public ScrollView {
    COMPONENT(NorvaneObliqueScrollRect, ScrollView)
    FIELDS(slope)

public:
    using ScrollView::SetNormalizedPosition;
    void SetNormalizedPosition(Axis axis, float to) override;

    float slope = 0;  // vertical movement per unit to the left; 0 scrolls straight

protected:
    Vector2 ConstrainMovement(Vector2 move) const override { return {slope == 0 ? 0 : -move.y / slope, move.y}; }
    void SetContentAnchoredPosition(Vector2 anchoredPosition) override;
};

}  // namespace Norvane
