/*
 * Registers the achievement buff rows and looks them up by id, throwing for unknown ids.
 */
#include "game/tables/rewards/achievement_buff_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(AchievementBuffData)
TABLE_FILE(GameTable::AchievementBuff)

const Shared<const AchievementBuffData>& GameTable::AchievementBuffData(int id) { return AchievementBuff->Get(id); }

}  // namespace game
