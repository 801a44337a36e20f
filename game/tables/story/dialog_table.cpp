/*
 * Registers the dialogue line row and looks it up by id.
 */
#include "game/tables/story/dialog_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(DialogData)
TABLE_FILE(GameTable::Dialog)

const Shared<const DialogData>& GameTable::DialogData(int id) { return Dialog->Get(id); }

}  // namespace game
