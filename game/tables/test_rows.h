// Helpers for table tests.
#pragma once
#include <memory>
#include <vector>

namespace game {

template <class Row> std::vector<int> IdsOf(const std::vector<Shared<Row>>& rows) {
    std::vector<int> ids;
    for (auto& row : rows) {
        // Row types call their key either Id or Index. The choice is made at compile time, so a
        // row needs only one of them.
        if constexpr (requires { row->Id; }) ids.push_back(row->Id);
        else ids.push_back(row->Index);
    }
    return ids;
}

}  // namespace game
