/*
 * Shows a long list with a few cells by moving them along with the view. SetData stores the
 * records, builds the cells and two spacers, and sets the content size and start position. From
 * then on the scroll view's change event calls Recycle, which works out the first record that
 * needs a cell and lets Show refill just the cells whose record changed. The spacers stand in for
 * records without cells, so the layout group keeps the cells at their true offsets.
 */
#include "framework/ui/controls/list/norvane_scroll.h"

#include "framework/ui/controls/missing_part.h"
#include "runtime/ui/layout/line_layout_group.h"
#include "runtime/ui/scroll_view.h"

namespace Norvane {

REGISTER(NorvaneScrollCell)
REGISTER(NorvaneScroll)

void NorvaneScroll::SetUp() {
    FindMissingPart(*this, scroll, "scroll");
    FindMissingPart(*this, layoutGroup, "layoutGroup");
}

void NorvaneScroll::Awake() {
    if (scroll) scroll->onValueChanged += {this, &NorvaneScroll::Recycle};
}

// These helpers use the template cell, the layout group and the view without null checks, so
// SetData verifies them before the first call.
float NorvaneScroll::Step() const { return RectTransform::Of(*cellMouldcast).Size(axis) + layoutGroup->Spacing(); }
float NorvaneScroll::Before() const { return axis == Axis::Horizontal ? layoutGroup->Padding().x : layoutGroup->Padding().w; }
float NorvaneScroll::View() const { return (scroll->viewport ? *scroll->viewport : RectTransform::Of(*scroll)).Size(axis); }

float NorvaneScroll::ContentSize(int records) const {
    Vector4 padding = layoutGroup->Padding();
    float both = axis == Axis::Horizontal ? padding.x + padding.z : padding.y + padding.w;
    // There is one gap fewer than records: two records of 100 with spacing 10 and padding 50 take
    // 2 * 110 - 10 + 50 = 260.
    return records ? float(records) * Step() - layoutGroup->Spacing() + both : both;
}

// Enough cells to overflow the view, plus two.
int NorvaneScroll::CellsToFill() const {
    // With those sizes and a view of 400, three records take 370 and four take 480, so the loop
    // stops at 4 and the result is 6, or fewer if the list is shorter.
    int count = 0, all = int(dataList.size());
    while (count < all && ContentSize(count) <= View()) ++count;
    return std::min(count + 2, all);
}

void NorvaneScroll::SetData(ScrollRecords records, int initIndex) {
    dataList = std::move(records);
    if (!cellMouldcast || !layoutGroup || !scroll || !scroll->content) {
        LogError(Name() + ": this list lacks its cell, its layout or its view");
        return;
    }
    auto& content = layoutGroup->GetObject();
    // The template may lie inside the content and must survive. The old spacers go along with the
    // old cells. Counting down keeps the remaining indices valid while children are removed.
    for (std::size_t i = content.Children().size(); i-- > 0;)
        if (auto* child = content.Child(i); child != &cellMouldcast->GetObject()) child->Destroy();
    cellList.clear();
    // A step of 0 would divide by zero in Recycle and could make CellsToFill ask for a cell for
    // every record.
    if (Step() <= 0) {
        LogError(Name() + ": the cells of this list have no size");
        return;
    }
    UpdateLayout();  // lists are often filled right after instantiation
    AddCells(CellsToFill());

    int count = int(cellList.size()), all = int(dataList.size()), first = std::clamp(initIndex, 0, all - count);
    // With 50 records, 6 cells and index 49, the cells start at 44 and the view at 46.
    int wanted = std::min(initIndex, first + 2);  // near the end, the view starts past the first cell
    // No record index lies in the range from -count to -1, so every cell gets its data.
    Show(first, -count);
    scroll->content->SetSize(axis, ContentSize(all));
    scroll->StopMovement();
    float range = ContentSize(all) - View(), at = 0;
    if (first > 0 && range > 0) at = std::clamp((Before() + float(wanted) * Step() + initPositonAdjust) / range, 0.f, 1.f);
    // Vertical positions count from the bottom, with 1 at the top. The content size must be set
    // before this, since the position is a fraction of the scroll range.
    scroll->SetNormalizedPosition(axis, axis == Axis::Horizontal ? at : 1 - at);
}

void NorvaneScroll::AddCells(int count) {
    // All slots have the size of the template cell.
    auto controlled = layoutGroup->ControlsSize(), expanded = layoutGroup->Expands();
    // If the group resized children along the scroll axis, the spacers and Step would no longer
    // match the real offsets.
    controlled[std::size_t(axis)] = expanded[std::size_t(axis)] = false;
    layoutGroup->SetControlsSize(controlled);
    layoutGroup->SetExpands(expanded);

    auto& content = layoutGroup->GetObject();
    for (auto* empty : {&emptyFront, &emptyBack}) {
        *empty = &Object::Create("empty", &content).AddComponent<RectTransform>();
        (*empty)->SetSize(RectTransform::Of(*cellMouldcast).Size());
    }
    for (int i = 0; i < count; ++i) {
        cellList.push_back(&Instantiate(*cellMouldcast, &content));
        cellList.back()->GetObject().SetActive(true);
    }
}

// Makes `first` the first record with a cell. Records from `known` on keep the cells that already show them.
void NorvaneScroll::Show(int first, int known) {
    int count = int(cellList.size());
    startIdx = first;
    emptyFront->GetObject().SetAsFirst();
    for (int i = first; i < first + count; ++i) {
        // With 6 cells, moving from record 0 to 1 gives record 6 the cell that showed record 0,
        // and records 1 to 5 keep theirs.
        auto& cell = *cellList[std::size_t(i % count)];
        // Index 0 belongs to the front spacer. Going upwards pushes the back spacer behind the
        // cells.
        cell.GetObject().SetSiblingIndex(1 + i - first);
        if (i >= known && i < known + count) continue;
        cell.GetObject().name = std::to_string(i);
        cell.SetData(dataList[std::size_t(i)]);
    }
    Stretch(*emptyFront, first);
    Stretch(*emptyBack, int(dataList.size()) - first - count);
}

void NorvaneScroll::Stretch(RectTransform& empty, int records) {
    // Even an empty spacer would cost one spacing while active. For the same reason the size
    // leaves out one spacing, which the layout group adds itself.
    empty.GetObject().SetActive(records > 0);
    if (records > 0) empty.SetSize(axis, float(records) * Step() - layoutGroup->Spacing());
}

void NorvaneScroll::Recycle() {
    if (cellList.empty()) return;
    float range = ContentSize(int(dataList.size())) - View(), step = Step();
    if (range <= 0) return;
    float at = scroll->NormalizedPosition(axis);
    float begin = (axis == Axis::Horizontal ? at : 1 - at) * range, end = begin + View();
    float first = Before() + float(startIdx) * step, last = first + float(cellList.size()) * step - layoutGroup->Spacing();
    int to = startIdx;
    // Scrolled to 520 in a view of 400 with cells from record 1 ending at 780, the view ends 140
    // too far, so the cells advance by ceil(140 / 110) = 2.
    if (begin < first) to -= int(std::ceil((first - begin) / step));
    else if (end > last) to += int(std::ceil((end - last) / step));
    to = std::clamp(to, 0, int(dataList.size() - cellList.size()));
    if (to != startIdx) Show(to, startIdx);
}

// A list filled while hidden may have had zero size.
void NorvaneScroll::OnRectChanged() {
    // Rebuilds from the first record that had a cell, and only if the larger view needs more cells
    // than exist.
    if (!cellList.empty() && CellsToFill() > int(cellList.size())) SetData(std::move(dataList), startIdx);
}

}  // namespace Norvane
