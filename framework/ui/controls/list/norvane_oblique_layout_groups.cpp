/*
 * Slants lists by shifting rows sideways, or grid columns down, on top of what the base layout
 * groups do. The vertical group sums its steps twice: while measuring widths, when it stores the
 * last row's indent, and while placing, when it compares the new sum with the stored one and asks
 * for another layout if the row heights have changed in between.
 */
#include "framework/ui/controls/list/norvane_oblique_layout_groups.h"

#include "runtime/base/type.h"

namespace Norvane {

REGISTER(NorvaneObliqueVerticalLayoutGroup)
REGISTER(NorvaneObliqueGridLayoutGroup)

float NorvaneObliqueVerticalLayoutGroup::StepTo(std::size_t row) {
    if (row == 0) return 0;
    float before = Children()[row - 1].rect->Size().y, own = Children()[row].rect->Size().y;
    // Rows of 50 and then 100 with an indent of 30 give 50 / 100 * 30 = 15. A row without height
    // adds no step, which also avoids dividing by zero.
    return own > 0.001f ? before / own * std::abs(Indent) : 0;
}

LayoutSize NorvaneObliqueVerticalLayoutGroup::Measure(Axis axis) {
    if (axis == Axis::Vertical) return VerticalLayoutGroup::Measure(axis);
    LayoutSize all{0, 0, 0};
    measured = 0;
    for (std::size_t i = 0; i < Children().size(); ++i) {
        measured += StepTo(i);
        LayoutSize wish = LayoutSizeOf(Children()[i], axis);
        all = {std::max(all.min, wish.min), std::max(all.preferred, measured + wish.preferred),
               std::max(all.flexible, wish.flexible)};
    }
    float more = PaddingOf(axis);
    return {all.min + more, std::max(all.min, all.preferred) + more, all.flexible};
}

// The indents depend on the heights, so both axes are placed in the vertical pass.
void NorvaneObliqueVerticalLayoutGroup::Place(Axis axis) {
    if (axis == Axis::Horizontal) return;
    bool fromLeft = Indent >= 0, down = Direction == NorvaneObliqueDirection::UpToDown;
    auto& all = Wanted(axis);
    float left = SizeOf(axis) - all.preferred, extra = 0;
    if (left > 0 && all.flexible > 0 && expand[std::size_t(axis)]) extra = left / std::max(all.flexible - 1, 1.f);
    float in = 0, along = down ? padding.w : padding.y;
    for (std::size_t i = 0; i < Children().size(); ++i) {
        auto& rect = *Children()[i].rect;
        Vector2 size = rect.Size();
        in += StepTo(i);
        rect.SetInset(fromLeft ? Edge::Left : Edge::Right, (fromLeft ? padding.x : padding.z) + in, size.x);
        rect.SetInset(down ? Edge::Top : Edge::Bottom, along, size.y);
        along += size.y + spacing + extra;
    }
    // The tolerance keeps rounding differences from requesting one layout after another.
    if (std::abs(in - measured) > 0.01f) MarkLayout(*this);  // row heights changed: lay out again
}

LayoutSize NorvaneObliqueGridLayoutGroup::Measure(Axis axis) {
    LayoutSize size = GridLayoutGroup::Measure(axis);
    int columns = PreferredColumns(), count = int(Children().size());
    // Five cells in two columns put the last row at (5 - 1) / 2 = 2, so an indent of 30 adds 60.
    if (axis == Axis::Horizontal && columns > 0 && count > 0)
        size.preferred += std::abs(Indent * float((count - 1) / columns));  // for either indent direction
    return size;
}

Vector2 NorvaneObliqueGridLayoutGroup::Shift(int column, int row, int lastRow) const {
    if (IndentAxis == Axis::Vertical) return {0, Indent * float(column)};
    // With -30 and a last row of 2 the shifts are 60, 30 and 0, so they stay positive.
    return {Indent >= 0 ? Indent * float(row) : -Indent * float(lastRow - row), 0};
}

}  // namespace Norvane
