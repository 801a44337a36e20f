#include "game/tables/growth/building_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(BuildingData)
TABLE_FILE("Building", GameTable::Building)

const std::shared_ptr<const BuildingData>& GameTable::BuildingData(int id) { return Building->Get(id); }

}  // namespace game
