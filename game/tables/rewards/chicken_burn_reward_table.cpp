/*
 * Registers the reward rows of the mini-game and looks them up by id in the loaded table.
 */
#include "game/tables/rewards/chicken_burn_reward_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(ChickenBurnRewardData)
TABLE_FILE(GameTable::ChickenBurnReward)

const Shared<const ChickenBurnRewardData>& GameTable::ChickenBurnRewardData(int id) { return ChickenBurnReward->Get(id); }

}  // namespace game
