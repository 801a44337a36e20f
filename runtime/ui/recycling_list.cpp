/*
 * Shows a long list with row objects for the visible range only. SetItemCount sizes the content
 * and forgets which rows are filled; ShowVisibleRows, also run in LateUpdate, compares the scroll
 * position with the last range, frees rows that left it and has AddRow ask the provider for new
 * ones.
 */
#include "runtime/ui/recycling_list.h"

#include "runtime/base/number.h"
#include "runtime/base/type.h"

namespace rt {

REGISTER(RecyclingList)

void RecyclingList::Init(int itemCount, Provider itemProvider) {
    provider = std::move(itemProvider);
    SetItemCount(itemCount);
}

void RecyclingList::SetItemCount(int itemCount, bool resetPosition) {
    count = std::max(itemCount, 0);
    // An empty range and unused rows make ShowVisibleRows ask the provider again for whatever is
    // visible.
    first = end = 0;
    for (auto& row : rows) row.index = -1;
    scroll->content->SetSize(Axis::Vertical, std::max(float(count) * Pitch() - gap, 0.f));
    if (resetPosition) MoveToItem(0);
    else ShowVisibleRows();
}

void RecyclingList::MoveToItem(int index) {
    float hidden = std::max(scroll->content->Size().y - RectTransform::Of(*scroll).Size().y, 0.f);
    scroll->StopMovement();
    // With content 500 high, a view of 200 and a pitch of 50, item 8 would need 400 but stops at
    // 300.
    scroll->content->SetAnchoredPosition({0, std::clamp(float(index) * Pitch(), 0.f, hidden)});
    ShowVisibleRows();
}

Object* RecyclingList::ShownItem(int index) const {
    auto row = std::ranges::find(rows, index, &Row::index);
    // Unused rows have index -1, so a negative index would otherwise find one of them.
    return index < 0 || row == rows.end() ? nullptr : row->object.get();
}

Object& RecyclingList::NewItem(std::size_t templateIndex) {
    // A row counts as unused until AddRow sets its index, so a second call for the same template
    // within one provider call returns the same object.
    auto unused = std::ranges::find_if(rows, [&](Row& row) { return row.index < 0 && row.templateIndex == templateIndex; });
    if (unused != rows.end()) return *unused->object;
    auto& copy = Instantiate(templates.at(templateIndex)->GetObject(), &scroll->content->GetObject());
    rows.push_back({&copy, templateIndex});
    copy.SetActive(true);
    return copy;
}

void RecyclingList::AddRow(int index) {
    Ref<Object> object = provider(*this, index);
    // An empty place isn't asked for again until it leaves the range and returns, or SetItemCount
    // runs.
    if (!object) return;
    auto row = std::ranges::find(rows, object, &Row::object);
    if (row == rows.end()) throw std::logic_error("the provider of " + Name() + " must return a row from NewItem");
    row->index = index;
    object->name = std::to_string(index);
    object->GetTransform().AsRect()->SetAnchoredPosition({0, -float(index) * Pitch()});
}

void RecyclingList::ShowVisibleRows() {
    if (!provider) return;
    float top = scroll->content->AnchoredPosition().y, bottom = top + RectTransform::Of(*scroll).Size().y;
    int oldFirst = std::exchange(first, std::clamp(ToInt(top / Pitch()), 0, count));
    // With a pitch of 100, top 200 and bottom 500, the range is 2 to below 6.
    int oldEnd = std::exchange(end, std::clamp(ToInt(bottom / Pitch() + 1), 0, count));
    // Rows are freed before new ones are requested, so NewItem can reuse them, and switched on or
    // off only at the end.
    for (auto& row : rows)
        if (row.index < first || row.index >= end) row.index = -1;
    for (int index = first; index < end; ++index)
        if (index < oldFirst || index >= oldEnd) AddRow(index);
    for (auto& row : rows) row.object->SetActive(row.index >= 0);
}

}  // namespace rt
