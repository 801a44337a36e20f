/*
 * Reads the contestants of the chicken race from their table file and finds one by id.
 */
#include "game/tables/contests/racing_chicken_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(RacingChickenData)
TABLE_FILE(GameTable::RacingChicken)

const Shared<const RacingChickenData>& GameTable::RacingChickenData(int id) { return RacingChicken->Get(id); }

}  // namespace game
