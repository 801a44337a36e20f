// Arranges children in a row or a column.
#pragma once
#include <array>
#include "runtime/ui/layout/layout_group.h"

namespace rt {

class LineLayoutGroup : public LayoutGroup {
    COMPONENT(LineLayoutGroup, LayoutGroup)
    FIELDS(spacing, controlSize, expand, countScale, reverse)

public:
    // Horizontal, vertical.
    using Both = std::array<bool, 2>;

    float Spacing() const { return spacing; }
    void SetSpacing(float to) { Change(spacing, to); }
    Both ControlsSize() const { return controlSize; }
    void SetControlsSize(Both to) { Change(controlSize, to); }
    Both Expands() const { return expand; }
    void SetExpands(Both to) { Change(expand, to); }

protected:
    virtual Axis Direction() const = 0;
    LayoutSize Measure(Axis axis) override;
    void Place(Axis axis) override;
    // The child's constraints (or current size), with the group's expand and scale settings applied.
    LayoutSize LayoutSizeOf(const LayoutChild& child, Axis axis) const;
    float ScaleOf(const LayoutChild& child, Axis axis) const;

    float spacing = 0;
    Both controlSize{true, true};   // the group sets the children's size
    Both expand{false, false};      // distribute spare space even if no child is flexible
    Both countScale{false, false};  // include the children's scale in their size
    bool reverse = false;           // the last child comes first

private:
    void PlaceAlong(Axis axis);
    void PlaceAcross(Axis axis);
    void Put(const LayoutChild& child, Axis axis, float start, float room);
};

class HorizontalLayoutGroup : public LineLayoutGroup {
    COMPONENT(HorizontalLayoutGroup, LineLayoutGroup)
    FIELDS()

protected:
    Axis Direction() const override { return Axis::Horizontal; }
};

class VerticalLayoutGroup : public LineLayoutGroup {
    COMPONENT(VerticalLayoutGroup, LineLayoutGroup)
    FIELDS()

protected:
    Axis Direction() const override { return Axis::Vertical; }
};

}  // namespace rt
