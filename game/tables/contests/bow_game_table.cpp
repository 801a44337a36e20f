/*
 * Reads the archery stages from their table file, parses each stage's targets once its row is
 * read, and serves stages by group.
 */
#include "game/tables/contests/bow_game_table.h"

#include "game/tables/table_file.h"
#include "game/tables/tokens.h"

namespace game {

REGISTER(BowGameData)
TABLE_FILE(GameTable::BowGame)

const Shared<const BowGameData>& GameTable::BowGameData(int id) { return BowGame->Get(id); }

// Text that does not parse, such as "1,b", throws DataError while the table is being read.
void BowGameData::AfterRead() { TargetIndexArray = ParseIntegers(targets); }

std::vector<BowGameTable::RowPtr> BowGameTable::GetDataByGroup(int groupId) const {
    auto stages = Where([&](auto& stage) { return stage.GroupIndex == groupId; });
    SortBy(stages, &BowGameData::Index);
    return stages;
}

}  // namespace game
