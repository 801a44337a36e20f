// Arranges children in a grid of equal cells.
#pragma once
#include "runtime/ui/layout/layout_group.h"

namespace rt {

class GridLayoutGroup : public LayoutGroup {
    COMPONENT(GridLayoutGroup, LayoutGroup)
    FIELDS(startCorner, startAxis, cellSize, spacing, constraint, constraintCount)

public:
    INNER_ENUM(Corner, UpperLeft, UpperRight, LowerLeft, LowerRight)
    INNER_ENUM(Constraint, Flexible, FixedColumnCount, FixedRowCount)

    int ConstraintCount() const { return constraintCount; }

protected:
    LayoutSize Measure(Axis axis) override;
    void Place(Axis axis) override;
    int PreferredColumns();
    // For slanted grids: a cell's offset to the right and down.
    virtual Vector2 Shift(int /*column*/, int /*row*/, int /*lastRow*/) const { return {}; }

    Corner startCorner = Corner::UpperLeft;
    Axis startAxis = Axis::Horizontal;  // fill rows or columns first
    Vector2 cellSize{100, 100}, spacing;
    Constraint constraint = Constraint::Flexible;  // Flexible: as many columns as fit
    int constraintCount = 2;

private:
    int Fitting(Axis axis) const;
    float Length(Axis axis, int cells) const;
};

}  // namespace rt
