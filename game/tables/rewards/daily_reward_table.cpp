#include "game/tables/rewards/daily_reward_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(DailyRewardData)
TABLE_FILE("DailyReward", GameTable::DailyReward)

const std::shared_ptr<const DailyRewardData>& GameTable::DailyRewardData(int id) { return DailyReward->Get(id); }

}  // namespace game
