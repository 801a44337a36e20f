/*
 * Ties the world war treasure rows to their table file.
 */
#include "game/tables/contests/world_war_treasure_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(WorldWarTreasureData)
TABLE_FILE(GameTable::WorldWarTreasure)

}  // namespace game
