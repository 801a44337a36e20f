/*
 * Registers the patrol event rows and returns one of them by its id.
 */
#include "game/tables/growth/patrol_event_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(PatrolEventData)
TABLE_FILE(GameTable::PatrolEvent)

const Shared<const PatrolEventData>& GameTable::PatrolEventData(int id) { return PatrolEvent->Get(id); }

}  // namespace game
