#include "game/tables/battle/scene_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(SceneMonster)
REGISTER(SceneData)
TABLE_FILE("Scene", GameTable::Scene)

const std::shared_ptr<SceneData>& GameTable::SceneData(int id) { return Scene->Get(id); }

}  // namespace game
