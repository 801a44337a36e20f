/*
 * Registers the test line-ups and derives each row's hero positions after reading.
 */
#include "game/tables/battle/battle_test_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(BattleTestData)
TABLE_FILE(GameTable::BattleTest)

void BattleTestData::AfterRead() {
    // A slot without a hero gets position 0: units {7, 0, ...} with positions {3, 4, ...} give {1:
    // 3, 2: 0, ...}.
    for (std::size_t i = 0; i < positions.size(); ++i) PositionMap[int(i) + 1] = UnitList[i] > 0 ? positions[i] : 0;
}

}  // namespace game
