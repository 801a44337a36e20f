// Helpers for lists whose rows are pooled, recycled or kept in a vector.
#pragma once
#include "game/ui/common/widget_utils.h"
#include "runtime/ui/recycling_list.h"

namespace game {

// Takes a row from the pool, and shows it at the end of its list.
template <class Row> Row& TakeRow(PlaceablePool<Row>& pool) {
    auto& row = pool.Get();
    row.GetObject().SetActive(true);
    row.GetObject().SetAsLast();
    return row;
}

// Destroys the rows and empties the list.
template <class Row> void DestroyEntries(std::vector<Ref<Row>>& rows) {
    for (auto& row : std::exchange(rows, {})) {
        row->GetObject().SetActive(false);
        row->GetObject().Destroy();
    }
}

// The body of a RecyclingList's provider: calls fill(row, entry). A row that fails is logged, and shown as far as it was filled.
template <class Row, class Entry, class F>
Object* ProvideRow(RecyclingList& list, const std::vector<Entry>& entries, int index, F fill) {
    if (index < 0 || index >= std::ssize(entries)) return nullptr;
    auto& item = list.NewItem();
    try {
        fill(*item.Get<Row>(), entries[std::size_t(index)]);
    } catch (const std::exception& error) { LogError(error.what()); }
    return &item;
}

}  // namespace game
