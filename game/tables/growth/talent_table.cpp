/*
 * Registers the talent ring types and looks up rings by row id, throwing for unknown ids.
 */
#include "game/tables/growth/talent_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(RingTalent)
REGISTER(TalentData)
TABLE_FILE(GameTable::Talent)

const Shared<const TalentData>& GameTable::TalentData(int id) { return Talent->Get(id); }

}  // namespace game
