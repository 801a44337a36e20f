/*
 * Registers the milestone rows and looks them up by id in the loaded table.
 */
#include "game/tables/rewards/point_reward_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(PointRewardData)
TABLE_FILE(GameTable::PointReward)

const Shared<const PointRewardData>& GameTable::PointRewardData(int id) { return PointReward->Get(id); }

}  // namespace game
