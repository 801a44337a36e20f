// Rows on a slant, for lists that scroll along it.
#pragma once
#include "runtime/ui/layout/grid_layout_group.h"
#include "runtime/ui/layout/line_layout_group.h"

namespace Norvane {

using namespace rt;

ENUM(NorvaneObliqueDirection, UpToDown, DownToUp)

// Each row stands a step further in than the one before it; a row twice as high as that one goes half a step. Rows keep
// their sizes.
class NorvaneObliqueVerticalLayoutGroup : public VerticalLayoutGroup {
    COMPONENT(NorvaneObliqueVerticalLayoutGroup, VerticalLayoutGroup)
    FIELDS(Direction, Indent)

public:
    NorvaneObliqueVerticalLayoutGroup() { controlSize = {false, false}; }

    // Whoever changes these on a live group marks its layout.
    NorvaneObliqueDirection Direction = NorvaneObliqueDirection::UpToDown;
    float Indent = 30;  // below 0 from the right edge

protected:
    LayoutSize Measure(Axis axis) override;
    void Place(Axis axis) override;

private:
    float StepTo(std::size_t row);

    float measured = 0;  // how far in the last row stood when the widths were asked for
};

class NorvaneObliqueGridLayoutGroup : public GridLayoutGroup {
    COMPONENT(NorvaneObliqueGridLayoutGroup, GridLayoutGroup)
    FIELDS(IndentAxis, Indent)

public:
    Axis IndentAxis = Axis::Horizontal;  // rows go to the side, or columns down
    float Indent = 30;                   // below 0 the last row is the one that stands where it would

protected:
    LayoutSize Measure(Axis axis) override;
    Vector2 Shift(int column, int row, int lastRow) const override;
};

}  // namespace Norvane
