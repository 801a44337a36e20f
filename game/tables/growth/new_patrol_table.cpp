/*
 * Registers the patrol reward rows and returns one of them by its id.
 */
#include "game/tables/growth/new_patrol_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(NewPatrolData)
TABLE_FILE(GameTable::NewPatrol)

const Shared<const NewPatrolData>& GameTable::NewPatrolData(int id) { return NewPatrol->Get(id); }

}  // namespace game
