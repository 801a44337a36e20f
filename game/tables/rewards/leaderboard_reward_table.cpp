#include "game/tables/rewards/leaderboard_reward_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(LeaderboardRewardData)
TABLE_FILE("LeaderboardReward", GameTable::LeaderboardReward)

const std::shared_ptr<const LeaderboardRewardData>& GameTable::LeaderboardRewardData(int id) {
    return LeaderboardReward->Get(id);
}

}  // namespace game
