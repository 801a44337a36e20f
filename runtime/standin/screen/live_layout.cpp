/*
 * Hands the arranged values of a live node over to layout components, so that its parts keep in
 * order when they change later. The flow decides between a grid and a line group, and each child
 * gets a wish made from its own node. Arrange must have run before, since cell, needed, wanted and
 * folded are read, and the children of the object must stand in the order of the parts.
 */
#include "runtime/standin/screen/live_layout.h"

#include "runtime/ui/layout/grid_layout_group.h"
#include "runtime/ui/layout/layout_element.h"
#include "runtime/ui/layout/line_layout_group.h"

namespace rt::sketch {
namespace {

// Both limits belong to the middle: .25, .45 and .75 all give 1.
int Third(float share) { return share < .25f ? 0 : share > .75f ? 2 : 1; }

ChildAlignment AlignmentOf(const Node& node) {
    float across = std::max(0.f, node.align);
    bool row = node.flow == Flow::Row;
    // Counts row by row from the upper left: a row with align 1 and pack 0 gives 3 * 2 + 0 = 6,
    // the lower left. This needs the enum to keep that order.
    return ChildAlignment(3 * Third(row ? across : node.pack) + Third(row ? node.pack : across));
}

void AddWish(Object& object, const Node& node, bool stretched, Flow around) {
    auto& element = object.AddComponent<LayoutElement>();
    for (Axis axis : {Axis::Horizontal, Axis::Vertical}) {
        // Anything but a row counts as a column here, so its across is horizontal.
        bool across = (axis == Axis::Vertical) == (around == Flow::Row);
        float grow = across && stretched ? 1 : Along(node.grow, axis);
        // Texts and what is filled later know better what they need.
        bool own = node.live || (!node.room.empty() && axis == Axis::Horizontal);
        float least = own || (across && stretched) ? 0 : Along(node.needed, axis);
        element.SetWish(axis, {least, own ? -1 : Along(node.wanted, axis), grow});
    }
    if (node.apart) element.SetIgnoresLayout(true);
}

}  // namespace

void AddLiveLayout(Object& object, const Node& node) {
    if (!node.live) return;
    Vector4 padding{node.padding.x, node.padding.y, node.padding.x, node.padding.y};
    if (node.flow == Flow::Grid) {
        auto& grid = object.AddComponent<GridLayoutGroup>();
        grid.SetPadding(padding);
        grid.SetSpacing({node.gap, node.gap});
        grid.SetCellSize(node.cell);
    } else {
        auto& line = static_cast<LineLayoutGroup&>(
            object.AddComponent(node.flow == Flow::Row ? HorizontalLayoutGroup::rtType : VerticalLayoutGroup::rtType));
        line.SetPadding(padding);
        line.SetSpacing(node.gap);
        line.SetAlignment(AlignmentOf(node));
    }
    for (std::size_t i = 0; i < node.parts.size(); ++i) AddWish(*object.Child(i), node.parts[i], node.align < 0, node.flow);
    // Grows along the flow with its contents, so that there is something to scroll.
    if (node.folded || node.role == Role::Content)
        object.AddComponent<ContentSizeFitter>().SetFit(node.flow == Flow::Row ? Axis::Horizontal : Axis::Vertical,
                                                        ContentSizeFitter::Fit::PreferredSize);
}

}  // namespace rt::sketch
