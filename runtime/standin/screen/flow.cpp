/*
 * Works out place and size of the nodes in a tree, for the widths first and then for the heights.
 * On each axis Measure climbs from the leaves to gather what a node wants and needs, and Place
 * goes down from the top to share out the length there is. The height pass reads widths already
 * placed, since texts break and grids count their columns by them. If something gets less than it
 * needs, the whole is run again with folding, where some nodes make do with less height. All
 * results are written into the nodes, and the second run overwrites those of the first.
 */
#include "runtime/standin/screen/node.h"
#include "runtime/ui/rect_transform.h"

#include <algorithm>
#include <cmath>

namespace rt::sketch {
namespace {

constexpr float leastFolded = 230;  // height of what scrolls

constexpr Axis X = Axis::Horizontal, Y = Axis::Vertical;
float& Start(Rect& r, Axis axis) { return axis == X ? r.x : r.y; }
float& Length(Rect& r, Axis axis) { return axis == X ? r.width : r.height; }

// False on both axes for a grid and a stack. A stack is therefore placed by PlaceAcross both ways,
// which lays its parts over each other.
bool RunsAlong(const Node& node, Axis axis) { return node.flow == (axis == X ? Flow::Row : Flow::Column); }

class Arranger {
public:
    explicit Arranger(bool folding) : folding(folding) {}

    // Tells whether all parts checked got what they need, give or take 1. The answer is not set
    // back at the start, so an Arranger is good for one run.
    bool Run(Node& top, Vector2 size) {
        for (Axis axis : {X, Y}) {
            Measure(top, axis);
            Length(top.place, axis) = Along(size, axis);
            Along(top.sharedUntil, axis) = 1;
            Place(top, axis);
        }
        return fits;
    }

private:
    static float Gaps(const Node& node) {
        auto shown = std::ranges::count_if(node.parts, &Node::InFlow);
        return shown > 1 ? node.gap * float(shown - 1) : 0;
    }

    // Columns are known once the widths are placed.
    static int Columns(const Node& grid) {
        float inner = grid.place.width - 2 * grid.padding.x;
        auto shown = std::ranges::count_if(grid.parts, &Node::InFlow);
        // No more columns than parts shown, so that a few parts share the full width; where code
        // adds parts later, their number is not known yet.
        int most = grid.fills ? 99 : std::max(1, int(shown));
        // Each column but the last brings a gap, so one gap is added to the width: 478 inside with
        // columns of 150 and gaps of 14 gives 492.5 / 164, which is 3. The half keeps an exact fit
        // from losing a column to rounding.
        return std::clamp(int((inner + grid.gap + 0.5f) / (grid.column + grid.gap)), 1, most);
    }

    static Vector2 MeasureText(const Node& node, Axis axis) {
        if (axis == X) {
            auto& longest = node.room.empty() ? node.text : node.room;
            float whole = TextLayout::Make(longest, node.style)->unbrokenWidth + 2;
            if (node.lines > 1) whole = std::min(whole, 520.f);
            // A text 600 wide on one line wants 602 and needs 78% of that, about 470; with several
            // lines allowed it wants 520 and needs 240.
            return {whole, std::min(whole, node.lines > 1 ? 240.f : whole * .78f)};
        }
        int lines = 1;
        if (node.lines > 1) {
            auto& longest = node.room.empty() ? node.text : node.room;
            lines = std::clamp(TextLayout::Make(longest, node.style, node.place.width)->lines, 1, node.lines);
        }
        // A size of 42 on two lines wants 2 * 56 = 112 and needs 2 * 51 = 102.
        return {std::ceil(node.style.size * 1.32f) * float(lines), std::ceil(node.style.size * 1.2f) * float(lines)};
    }

    static int Rows(const Node& grid) {
        auto shown = int(std::ranges::count_if(grid.parts, &Node::InFlow));
        int columns = Columns(grid);
        // Rounds up: 7 parts in 3 columns make 3 rows. An empty grid still counts one.
        return std::max(1, (shown + columns - 1) / columns);
    }

    // What the parts want and need together. What code will fill has room for one of its samples.
    static Vector2 MeasureParts(const Node& node, Axis axis) {
        Vector2 sum, most;
        for (auto& part : node.parts) {
            // In a node that code fills, a hidden sample counts too, as it tells how large the
            // later parts will be.
            if (!part.InFlow() && !(node.fills && !part.apart)) continue;
            Vector2 one{Along(part.wanted, axis), Along(node.fills ? part.wanted : part.needed, axis)};
            sum += one;
            most = {std::max(most.x, one.x), std::max(most.y, one.y)};
        }
        Vector2 all = most;
        // Along the flow the parts add up, with gaps between them; across it, and in a filled
        // node, the largest one decides.
        if (RunsAlong(node, axis) && !node.fills) all = sum + Vector2{1, 1} * Gaps(node);
        if (node.flow == Flow::Grid && axis == Y)
            all = most * float(Rows(node)) + Vector2{1, 1} * (node.gap * float(Rows(node) - 1));
        return all + Vector2{2, 2} * Along(node.padding, axis);
    }

    void Measure(Node& node, Axis axis) {
        for (auto& part : node.parts) Measure(part, axis);
        auto [wanted, needed] = !node.text.empty() || !node.room.empty() ? MeasureText(node, axis) : MeasureParts(node, axis);
        // Kept before folding lowers the need, because Place compares it with the height given and
        // lays out folded contents in it.
        if (axis == Y) node.whole = needed;
        if (folding && node.folds && axis == Y) needed = std::min(needed, leastFolded);
        // A grid asks for the width of a single column only; how many there are follows from the
        // width it is given.
        if (node.flow == Flow::Grid && axis == X) {
            if (node.fills)
                for (auto& part : node.parts) node.column = std::max(node.column, part.needed.x);
            wanted = needed = node.column + 2 * node.padding.x;
        }
        if (float fixed = Along(node.size, axis)) {
            wanted = fixed;
            needed = std::min(needed, fixed);
        }
        // Comes after the fixed size and so wins over it. Both steps leave needed no larger than
        // wanted, which Spread counts on.
        if (float least = Along(node.least, axis)) {
            needed = std::max(needed, least);
            wanted = std::max(wanted, least);
        }
        Along(node.wanted, axis) = wanted;
        Along(node.needed, axis) = needed;
    }

    // Shares out the length between the parts: what is left over by their shares, what lacks by what they can spare.
    void Spread(Node& node, Axis axis, float length) {
        float wanted = 0, needed = 0, grow = 0;
        for (auto& part : node.parts) {
            if (!part.InFlow()) continue;
            wanted += Along(part.wanted, axis);
            needed += Along(part.needed, axis);
            grow += Along(part.grow, axis);
        }
        length -= Gaps(node);
        // Still goes on after this: the parts are then cut in proportion to their needs.
        if (length < needed - 1) fits = false;
        // Parts that want 300 and 200 and need 100 and 200 get 400 together: half of the 200 to
        // spare is there, so both become 200.
        float spare = wanted > needed ? std::clamp((length - needed) / (wanted - needed), 0.f, 1.f) : 1;
        for (auto& part : node.parts) {
            float own = Along(part.wanted, axis), least = Along(part.needed, axis);
            if (!part.InFlow()) Length(part.place, axis) = own;
            else if (length >= wanted)
                Length(part.place, axis) = own + (grow > 0 ? (length - wanted) * Along(part.grow, axis) / grow : 0);
            else Length(part.place, axis) = length < needed ? least * length / needed : least + (own - least) * spare;
        }
    }

    void PlaceAlong(Node& node, Axis axis, float length) {
        Spread(node, axis, length);
        float used = Gaps(node), grow = 0, grown = 0;
        for (auto& part : node.parts)
            if (part.InFlow()) {
                used += Length(part.place, axis);
                grow += Along(part.grow, axis);
            }
        // Pack has an effect only where no part grows, since growing parts have used up the rest
        // already.
        float at = Along(node.padding, axis) + std::max(0.f, length - used) * node.pack;
        for (auto& part : node.parts) {
            // A part outside the flow gets the position reached so far but does not move it on;
            // one that lies apart is placed anew by PlaceApart.
            Start(part.place, axis) = at;
            // Shares run on from part to part: with grow 1 and 3, the first spans 0 to .25 and the
            // second .25 to 1. Where none grows, both ends are the pack.
            Along(part.share, axis) = grow > 0 ? grown / grow : node.pack;
            if (part.InFlow()) {
                at += Length(part.place, axis) + node.gap;
                grown += Along(part.grow, axis);
            }
            Along(part.sharedUntil, axis) = grow > 0 ? grown / grow : node.pack;
        }
    }

    void PlaceAcross(Node& node, Axis axis, float length) {
        for (auto& part : node.parts) {
            bool whole = node.align < 0 || Along(part.grow, axis) > 0;
            float own = whole ? length : std::min(length, Along(part.wanted, axis)), align = std::max(0.f, node.align);
            // What code fills is not cut down across the flow, even if it then reaches beyond the
            // node.
            if (node.fills) own = std::max(own, Along(part.wanted, axis));
            Length(part.place, axis) = own;
            Start(part.place, axis) = Along(node.padding, axis) + (length - own) * align;
            Along(part.share, axis) = whole ? 0 : align;
            Along(part.sharedUntil, axis) = whole ? 1 : align;
            if (part.InFlow() && Along(part.needed, axis) > length + 1) fits = false;
        }
    }

    // Rows keep their height; the columns share the width.
    static void PlaceInGrid(Node& node, Axis axis, float length) {
        int columns = Columns(node), i = 0;
        float each = (length - node.gap * float(columns - 1)) / float(columns);
        if (axis == Y) {
            float wanted = 0;
            for (auto& part : node.parts)
                if (!part.apart) wanted = std::max(wanted, part.wanted.y);
            int rows = Rows(node);
            // Rows shrink when the height is too small for them, except where code adds more and
            // the grid may grow past its end.
            each = node.fills ? wanted : std::min(wanted, (length - node.gap * float(rows - 1)) / float(rows));
        }
        Along(node.cell, axis) = each;
        for (auto& part : node.parts) {
            int line = axis == X ? i % columns : i / columns;
            Length(part.place, axis) = each;
            Start(part.place, axis) = Along(node.padding, axis) + float(line) * (each + node.gap);
            if (axis == X) {
                part.share.x = float(line) / float(columns);
                part.sharedUntil.x = float(line + 1) / float(columns);
            }
            // Adds 1 only for a part in the flow; a hidden one shares the cell with the next one
            // shown.
            i += part.InFlow();
        }
    }

    // All over the node; but what has a size of its own, or shows only later, stands in its middle.
    static void PlaceApart(Node& node, Node& part, Axis axis) {
        // Measured from the full size of the node, without padding: a part of 300 in 1000 starts
        // at 350.
        float whole = Length(node.place, axis), own = part.hidden ? Along(part.wanted, axis) : Along(part.size, axis);
        Length(part.place, axis) = own > 0 ? own : whole;
        Start(part.place, axis) = own > 0 ? (whole - own) / 2 : 0;
        Along(part.share, axis) = own > 0 ? .5f : 0;
        Along(part.sharedUntil, axis) = own > 0 ? .5f : 1;
    }

    void Place(Node& node, Axis axis) {
        float length = Length(node.place, axis) - 2 * Along(node.padding, axis);
        // Counts only in the height pass; in the width pass the height of this run is not placed
        // yet, and the result is replaced later.
        node.folded = folding && node.folds && node.whole > node.place.height + 1;
        // The contents get their full height although the node is lower, which is what leaves
        // something to scroll.
        if (node.folded && axis == Y) length = node.whole - 2 * node.padding.y;
        if (node.flow == Flow::Grid) PlaceInGrid(node, axis, length);
        else if (RunsAlong(node, axis)) PlaceAlong(node, axis, length);
        else PlaceAcross(node, axis, length);
        for (auto& part : node.parts) {
            if (part.apart) PlaceApart(node, part, axis);
            Place(part, axis);
        }
    }

    const bool folding;
    bool fits = true;
};

}  // namespace

// The result of the second run is not looked at: if folding is not enough either, the parts stay
// cut down as Spread left them.
void Arrange(Node& top, Vector2 size) {
    if (!Arranger(false).Run(top, size)) Arranger(true).Run(top, size);
}

}  // namespace rt::sketch
