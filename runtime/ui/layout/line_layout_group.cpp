/*
 * Sizes and positions the children of a row or column, one axis per call. Measure turns the
 * children's constraints into totals for the group, and Place hands out the real size: shared in
 * sequence along the direction, separately for each child across it. Both read constraints through
 * LayoutSizeOf, so they agree on scale and expansion, and Put writes the result to the child.
 */
#include "runtime/ui/layout/line_layout_group.h"

#include "runtime/base/type.h"

namespace rt {

REGISTER(LineLayoutGroup)
REGISTER(HorizontalLayoutGroup)
REGISTER(VerticalLayoutGroup)

float LineLayoutGroup::ScaleOf(const LayoutChild& child, Axis axis) const {
    return countScale[std::size_t(axis)] ? Along(child.rect->LocalScale().XY(), axis) : 1;
}

LayoutSize LineLayoutGroup::LayoutSizeOf(const LayoutChild& child, Axis axis) const {
    LayoutSize wish = child.wish;
    // A child that keeps its own size can't shrink, so that size is both minimum and preferred.
    // Expansion below can still enlarge its slot.
    if (!controlSize[std::size_t(axis)]) {
        wish.min = wish.preferred = child.rect->Size(axis);
        wish.flexible = 0;
    }
    if (expand[std::size_t(axis)]) wish.flexible = std::max(wish.flexible, 1.f);
    float scale = ScaleOf(child, axis);
    return {wish.min * scale, wish.preferred * scale, wish.flexible * scale};
}

LayoutSize LineLayoutGroup::Measure(Axis axis) {
    LayoutSize sum{0, 0, 0}, most{0, 0, 0};
    for (auto& child : Children()) {
        LayoutSize wish = LayoutSizeOf(child, axis);
        sum = {sum.min + wish.min, sum.preferred + wish.preferred, sum.flexible + wish.flexible};
        most = {std::max(most.min, wish.min), std::max(most.preferred, wish.preferred), std::max(most.flexible, wish.flexible)};
    }
    bool along = axis == Direction();
    float more = PaddingOf(axis);
    // The count is unsigned, so without the check an empty group would wrap round to a huge
    // number.
    if (along && !Children().empty()) more += spacing * float(Children().size() - 1);
    LayoutSize all = along ? sum : most;
    return {all.min + more, all.preferred + more, all.flexible};
}

void LineLayoutGroup::Place(Axis axis) {
    if (axis == Direction()) PlaceAlong(axis);
    else PlaceAcross(axis);
}

// With too little space, sizes interpolate between minimum and preferred; spare space goes to flexible children.
void LineLayoutGroup::PlaceAlong(Axis axis) {
    const LayoutSize& all = Wanted(axis);
    float size = SizeOf(axis), left = size - all.preferred;
    // Spare space per flexible unit: with 100 left and children of flexible 1 and 3, a unit is 25
    // and they grow by 25 and 75.
    float grown = left > 0 && all.flexible > 0 ? left / all.flexible : 0;
    bool full = left <= 0 || grown > 0;
    float start = StartOf(axis, (full ? size : all.preferred) - PaddingOf(axis));
    // With minimum 100, preferred 300 and size 200 this is 0.5. Equal totals give 1 instead of
    // dividing by zero.
    float fraction = all.preferred > all.min ? std::clamp((size - all.min) / (all.preferred - all.min), 0.f, 1.f) : 1;
    auto children = Children();
    for (std::size_t i = 0; i < children.size(); ++i) {
        auto& child = children[reverse ? children.size() - 1 - i : i];
        LayoutSize wish = LayoutSizeOf(child, axis);
        float length = Lerp(wish.min, wish.preferred, fraction) + wish.flexible * grown;
        Put(child, axis, start, length);
        start += length + spacing;
    }
}

void LineLayoutGroup::PlaceAcross(Axis axis) {
    float inner = SizeOf(axis) - PaddingOf(axis);
    for (auto& child : Children()) {
        LayoutSize wish = LayoutSizeOf(child, axis);
        // The minimum wins over the inner size, so a child can overflow a narrow group.
        float length = std::max(wish.min, wish.flexible > 0 ? inner : std::min(inner, wish.preferred));
        Put(child, axis, StartOf(axis, length), length);
    }
}

// A child whose size is not controlled is aligned within its slot.
void LineLayoutGroup::Put(const LayoutChild& child, Axis axis, float start, float length) {
    float scale = ScaleOf(child, axis);
    // The length includes the scale, so it is divided out here; a scale of 0 takes the alignment
    // path instead.
    if (controlSize[std::size_t(axis)] && scale != 0) {
        SetChild(*child.rect, axis, start, length / scale, scale);
        return;
    }
    float size = child.rect->Size(axis);
    SetChild(*child.rect, axis, start + (length - size * scale) * AlignmentOf(axis), size, scale);
}

}  // namespace rt
