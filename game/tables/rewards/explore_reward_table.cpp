#include "game/tables/rewards/explore_reward_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(ExploreRewardData)
TABLE_FILE("ExploreReward", GameTable::ExploreReward)

const std::shared_ptr<const ExploreRewardData>& GameTable::ExploreRewardData(int id) { return ExploreReward->Get(id); }

}  // namespace game
