#include "game/tables/battle/battle_test_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(BattleTestSlot)
REGISTER(BattleTestData)
TABLE_FILE("BattleTest", GameTable::BattleTest)

}  // namespace game
