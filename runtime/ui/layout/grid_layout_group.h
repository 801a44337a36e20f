// Children in equal cells.
#pragma once
#include "runtime/ui/layout/layout_group.h"

namespace rt {

class GridLayoutGroup : public LayoutGroup {
    COMPONENT(GridLayoutGroup, LayoutGroup)
    FIELDS(startCorner, startAxis, cellSize, spacing, constraint, constraintCount)

public:
    INNER_ENUM(Corner, UpperLeft, UpperRight, LowerLeft, LowerRight)
    INNER_ENUM(Constraint, Flexible, FixedColumnCount, FixedRowCount)

    Corner StartCorner() const { return startCorner; }
    void SetStartCorner(Corner to) { Change(startCorner, to); }
    Axis StartAxis() const { return startAxis; }
    void SetStartAxis(Axis to) { Change(startAxis, to); }
    Vector2 CellSize() const { return cellSize; }
    void SetCellSize(Vector2 to) { Change(cellSize, to); }
    Vector2 Spacing() const { return spacing; }
    void SetSpacing(Vector2 to) { Change(spacing, to); }
    Constraint GetConstraint() const { return constraint; }
    int ConstraintCount() const { return constraintCount; }
    void SetConstraint(Constraint to, int count);

protected:
    LayoutSize Measure(Axis axis) override;
    void Place(Axis axis) override;
    int PreferredColumns();
    // For grids on a slant: how far a cell lies to the right of its place and below it.
    virtual Vector2 Shift(int /*column*/, int /*row*/, int /*lastRow*/) const { return {}; }

    Corner startCorner = Corner::UpperLeft;
    Axis startAxis = Axis::Horizontal;  // the first line is a row, or a column
    Vector2 cellSize{100, 100}, spacing;
    Constraint constraint = Constraint::Flexible;  // as many columns as the width holds
    int constraintCount = 2;

private:
    int Fitting(Axis axis) const;
    float Length(Axis axis, int cells) const;
};

}  // namespace rt
