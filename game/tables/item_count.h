// An item id with an amount, used for rewards, prices and drops.
#pragma once
#include "game/common.h"
#include "runtime/base/fields.h"

namespace game {

struct ItemCount {
    int id = 0, count = 0;
    // The column names differ between tables.
    FIELDS(id, (id, "item_id"), (id, "type"), count, (count, "quantity"))
    bool operator==(const ItemCount&) const = default;
};

}  // namespace game
