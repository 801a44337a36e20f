#include "game/tables/shops/shop_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(ShopColumns)
REGISTER(ShopData)
TABLE_FILE("Shop", GameTable::Shop)

const std::shared_ptr<const ShopData>& GameTable::ShopData(int id) { return Shop->Get(id); }

}  // namespace game
