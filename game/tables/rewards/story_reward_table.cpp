/*
 * Ties the star reward rows to their table and serves lookups by id.
 */
#include "game/tables/rewards/story_reward_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(StoryRewardData)
TABLE_FILE(GameTable::StoryReward)

const Shared<const StoryRewardData>& GameTable::StoryRewardData(int id) { return StoryReward->Get(id); }

}  // namespace game
