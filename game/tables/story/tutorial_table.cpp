#include "game/tables/story/tutorial_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(TutorialColumns)
REGISTER(TutorialData)
TABLE_FILE("Tutorial", GameTable::Tutorial)

}  // namespace game
