#include "game/tables/texts/random_name_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(RandomNameData)
TABLE_FILE("RandomName", GameTable::RandomName)

const std::shared_ptr<const RandomNameData>& GameTable::RandomNameData(int id) { return RandomName->Get(id); }

}  // namespace game
