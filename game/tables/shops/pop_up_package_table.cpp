#include "game/tables/shops/pop_up_package_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(PopUpPackageData)
TABLE_FILE("PopUpPackage", GameTable::PopUpPackage)

}  // namespace game
