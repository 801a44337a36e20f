#include "game/tables/contests/bow_game_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(BowGameData)
TABLE_FILE("BowGame", GameTable::BowGame)

const std::shared_ptr<const BowGameData>& GameTable::BowGameData(int id) { return BowGame->Get(id); }

}  // namespace game
