#include "game/tables/growth/arm_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(ArmData)
TABLE_FILE("Arm", GameTable::Arm)

const std::shared_ptr<const ArmData>& GameTable::ArmData(int id) { return Arm->Get(id); }

}  // namespace game
