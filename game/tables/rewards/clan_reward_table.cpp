/*
 * Registers the clan reward rows, whose queries are in the header.
 */
#include "game/tables/rewards/clan_reward_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(ClanRewardData)
TABLE_FILE(GameTable::ClanReward)

}  // namespace game
