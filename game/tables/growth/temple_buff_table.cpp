/*
 * Registers the temple buff rows and passes lookups by id to the loaded table.
 */
#include "game/tables/growth/temple_buff_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(TempleBuffData)
TABLE_FILE(GameTable::TempleBuff)

const Shared<const TempleBuffData>& GameTable::TempleBuffData(int id) { return TempleBuff->Get(id); }

}  // namespace game
