#include "game/tables/growth/item_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(ItemData)
TABLE_FILE("Item", GameTable::Item)

const std::shared_ptr<const ItemData>& GameTable::ItemData(int id) { return Item->Get(id); }

}  // namespace game
