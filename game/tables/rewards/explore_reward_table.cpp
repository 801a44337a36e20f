/*
 * Registers the rows of the island's blocks and looks them up by id.
 */
#include "game/tables/rewards/explore_reward_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(ExploreRewardData)
TABLE_FILE(GameTable::ExploreReward)

const Shared<const ExploreRewardData>& GameTable::ExploreRewardData(int id) { return ExploreReward->Get(id); }

}  // namespace game
