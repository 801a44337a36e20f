/*
 * Registers the pop-up offer row and the table that holds it.
 */
#include "game/tables/shops/pop_up_package_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(PopUpPackageData)
TABLE_FILE(GameTable::PopUpPackage)

}  // namespace game
