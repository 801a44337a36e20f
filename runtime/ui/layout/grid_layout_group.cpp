/*
 * Places children in equal cells whose size comes from cellSize, not from the children's wishes.
 * Measure turns the child count and the constraint into a number of columns or rows, and Place
 * derives each child's cell from its index. The horizontal pass has to come first, because a
 * flexible grid's row count depends on the final width.
 */
#include "runtime/ui/layout/grid_layout_group.h"

#include "runtime/base/type.h"

namespace rt {

REGISTER(GridLayoutGroup)

namespace {

// Rounds up: 5 cells at 3 to a line give (5 + 2) / 3 = 2 lines. `each` must be at least 1.
int Lines(int cells, int each) { return (cells + each - 1) / each; }

}  // namespace

// The number of cells that fit along this axis.
int GridLayoutGroup::Fitting(Axis axis) const {
    float step = Along(cellSize + spacing, axis);
    if (step <= 0) return 1000000;
    // n cells have only n - 1 gaps, so one spacing is added before dividing: width 180, cells of
    // 50 and spacing 10 give 190 / 60, so 3 columns. The 0.001 keeps an exact fit from being
    // rounded down.
    float available = SizeOf(axis) - PaddingOf(axis) + Along(spacing, axis) + 0.001f;
    // The upper limit is applied before the cast, since converting a float beyond int's range is
    // undefined.
    return std::clamp(int(std::min(available / step, 1e6f)), 1, 1000000);
}

float GridLayoutGroup::Length(Axis axis, int cells) const {
    return cells > 0 ? Along(cellSize + spacing, axis) * float(cells) - Along(spacing, axis) : 0;
}

int GridLayoutGroup::PreferredColumns() {
    int count = int(Children().size()), fixed = std::max(constraintCount, 1);
    if (constraint == Constraint::FixedColumnCount) return fixed;
    // Flexible aims at a square: 5 children give ceil(2.24) = 3 columns.
    return constraint == Constraint::FixedRowCount ? Lines(count, fixed) : int(std::ceil(std::sqrt(float(count))));
}

LayoutSize GridLayoutGroup::Measure(Axis axis) {
    int count = int(Children().size()), fixed = std::max(constraintCount, 1), best, least;
    if (axis == Axis::Horizontal) {
        best = PreferredColumns();
        least = constraint == Constraint::Flexible ? 1 : best;
    } else {
        bool flexible = constraint == Constraint::Flexible;
        least = best =
            constraint == Constraint::FixedRowCount ? fixed : Lines(count, flexible ? Fitting(Axis::Horizontal) : fixed);
    }
    float more = PaddingOf(axis);
    return {more + Length(axis, least), more + Length(axis, best), -1};
}

void GridLayoutGroup::Place(Axis axis) {
    // Set widths first so that text can wrap; positions are set in the vertical pass.
    if (axis == Axis::Horizontal) {
        for (auto& child : Children()) SetChild(*child.rect, axis, 0, cellSize.x);
        return;
    }
    int count = int(Children().size()), fixed = std::max(constraintCount, 1);
    if (!count) return;
    int columns = fixed, rows = fixed;
    if (constraint == Constraint::Flexible) {
        columns = Fitting(Axis::Horizontal);
        rows = Fitting(Axis::Vertical);
    } else if (constraint == Constraint::FixedColumnCount) {
        rows = Lines(count, fixed);
    } else {
        columns = Lines(count, fixed);
    }

    bool byRow = startAxis == Axis::Horizontal;
    int each = byRow ? columns : rows, lines = Lines(count, each);
    // Shrinks the grid to the cells in use, so that StartOf aligns the real content and mirrored
    // corners start at its edge: with room for 10 columns, 4 children filled by row count as 4
    // columns.
    columns = byRow ? std::min(columns, count) : std::min(columns, lines);
    rows = byRow ? std::min(rows, lines) : std::min(rows, count);
    Vector2 start{StartOf(Axis::Horizontal, Length(Axis::Horizontal, columns)),
                  StartOf(Axis::Vertical, Length(Axis::Vertical, rows))};
    for (int i = 0; i < count; ++i) {
        int column = byRow ? i % each : i / each, row = byRow ? i / each : i % each;
        if (startCorner == Corner::UpperRight || startCorner == Corner::LowerRight) column = columns - 1 - column;
        if (startCorner == Corner::LowerLeft || startCorner == Corner::LowerRight) row = rows - 1 - row;
        auto& rect = *Children()[std::size_t(i)].rect;
        Vector2 position =
            start + Shift(column, row, (count - 1) / columns) + (cellSize + spacing) * Vector2{float(column), float(row)};
        SetChild(rect, Axis::Horizontal, position.x, cellSize.x);
        SetChild(rect, Axis::Vertical, position.y, cellSize.y);
    }
}

}  // namespace rt
