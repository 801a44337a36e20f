/*
 * Registers the formation row type and ties it to its table file.
 */
#include "game/tables/battle/formation_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(FormationData)
TABLE_FILE(GameTable::Formation)

}  // namespace game
