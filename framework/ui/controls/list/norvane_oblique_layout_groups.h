// Layout groups that indent each row, for slanted lists.
#pragma once
#include "framework/forward.h"
#include "runtime/ui/layout/grid_layout_group.h"
#include "runtime/ui/layout/line_layout_group.h"

namespace Norvane {

ENUM(NorvaneObliqueDirection, UpToDown, DownToUp)

// Each row is indented one step more than the previous one; a row twice as high as its predecessor gets half a step. Rows
// keep their sizes.
class NorvaneObliqueVerticalLayoutGroup : public VerticalLayoutGroup {
    COMPONENT(NorvaneObliqueVerticalLayoutGroup, VerticalLayoutGroup)
    FIELDS(Direction, Indent)

public:
    NorvaneObliqueVerticalLayoutGroup() { controlSize = {false, false}; }

    // Call MarkLayout after changing these on a live group.
    NorvaneObliqueDirection Direction = NorvaneObliqueDirection::UpToDown;
    float Indent = 30;  // negative: indent from the right edge

protected:
    LayoutSize Measure(Axis axis) override;
    void Place(Axis axis) override;

private:
    float StepTo(std::size_t row);

    float measured = 0;  // the last row's indent when the widths were measured
};

class NorvaneObliqueGridLayoutGroup : public GridLayoutGroup {
    COMPONENT(NorvaneObliqueGridLayoutGroup, GridLayoutGroup)
    FIELDS(IndentAxis, Indent)

public:
    Axis IndentAxis = Axis::Horizontal;  // indent rows sideways or columns downwards
    float Indent = 30;                   // negative: the last row is the unindented one

protected:
    LayoutSize Measure(Axis axis) override;
    Vector2 Shift(int column, int row, int lastRow) const override;
};

}  // namespace Norvane
