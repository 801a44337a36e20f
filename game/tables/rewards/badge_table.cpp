/*
 * Registers the badge rows, using the qualified name of their type.
 */
#include "game/tables/rewards/badge_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(tables::BadgeData)
TABLE_FILE(GameTable::Badge)

}  // namespace game
