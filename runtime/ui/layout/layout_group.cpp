/*
 * Gathers the participating children, measures them, and leaves the arithmetic to the derived
 * group's Measure and Place. GetLayoutSize rebuilds the child list that Arrange then uses, so for
 * each axis it has to run first.
 */
#include "runtime/ui/layout/layout_group.h"

#include "runtime/base/type.h"
#include "runtime/object/object.h"

namespace rt {

REGISTER(LayoutGroup)

namespace {

bool TakesPart(const Object& child) {
    if (!child.ActiveSelf() || !child.GetTransform().AsRect()) return false;
    for (auto& c : child.Components())
        if (auto* part = c->AsLayoutPart(); part && c->Enabled() && part->IgnoresLayout()) return false;
    return true;
}

}  // namespace

LayoutSize LayoutGroup::GetLayoutSize(Axis axis) {
    children.clear();
    for (auto& child : GetObject().Children())
        if (TakesPart(*child)) children.push_back({child->GetTransform().AsRect(), {}});
    for (std::size_t i = 0; i < children.size(); ++i) {
        LayoutSize wish = MeasureLayout(*children[i].rect, axis);
        // Measuring a child can run code that lays out this group again and rebuilds the list, so
        // the index is checked anew.
        if (i < children.size()) children[i].wish = wish;
    }
    return wanted[int(axis)] = Measure(axis);
}

void LayoutGroup::Arrange(Axis axis) {
    Place(axis);
    for (std::size_t i = 0; i < children.size(); ++i) ArrangeLayout(*children[i].rect, axis);
}

float LayoutGroup::PaddingOf(Axis axis) const { return axis == Axis::Horizontal ? padding.x + padding.z : padding.y + padding.w; }

float LayoutGroup::AlignmentOf(Axis axis) const {
    // The enum counts row by row: MiddleRight is 5, so 5 % 3 = 2 gives 1 horizontally and 5 / 3 =
    // 1 gives 0.5 vertically.
    int place = int(childAlignment);
    return float(axis == Axis::Horizontal ? place % 3 : place / 3) / 2;
}

float LayoutGroup::StartOf(Axis axis, float content) const {
    float before = axis == Axis::Horizontal ? padding.x : padding.w;
    return before + (SizeOf(axis) - PaddingOf(axis) - content) * AlignmentOf(axis);
}

void LayoutGroup::OnChildrenChanged() { MarkLayout(*this); }

void LayoutGroup::OnRectChanged() { MarkIfResized(*this); }

}  // namespace rt
