/*
 * Looks up legion symbol parts by id; an unknown id gives null, not an exception.
 */
#include "game/tables/social/legion_symbol_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(LegionSymbolData)
TABLE_FILE(GameTable::LegionSymbol)

const Shared<const LegionSymbolData>& GameTable::LegionSymbolData(int id) { return LegionSymbol->Get(id); }

}  // namespace game
