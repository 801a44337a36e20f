// An item and how many of it: rewards, prices, drops.
#pragma once
#include "game/common.h"
#include "runtime/base/fields.h"

namespace game {

struct ItemCount {
    int id = 0, count = 0;
    // The files do not agree on the names of the two columns.
    FIELDS(id, (id, "item_id"), (id, "type"), count, (count, "quantity"))
    bool operator==(const ItemCount&) const = default;
};

}  // namespace game
