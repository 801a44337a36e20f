/*
 * Registers the world boss reward row and the table that holds it.
 */
#include "game/tables/rewards/world_boss_reward_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(WorldBossRewardData)
TABLE_FILE(GameTable::WorldBossReward)

}  // namespace game
