/*
 * Ties the world war rank rows to their table file.
 */
#include "game/tables/contests/world_war_rank_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(WorldWarRankData)
TABLE_FILE(GameTable::WorldWarRank)

}  // namespace game
