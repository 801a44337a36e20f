/*
 * Registers the daily reward rows, looks them up by id or group, and reduces the raw reward
 * columns to the usable ones.
 */
#include "game/tables/rewards/daily_reward_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(DailyRewardData)
TABLE_FILE(GameTable::DailyReward)

const Shared<const DailyRewardData>& GameTable::DailyRewardData(int id) { return DailyReward->Get(id); }

const std::vector<Shared<const DailyRewardData>>& GameTable::DailyRewardDataGroup(int group) {
    return DailyReward->GetGroup(group);
}

void DailyRewardData::AfterRead() {
    // Both id and count must be positive: of {0, 9}, {5, 0} and {6, 1} just the last is kept.
    for (auto& reward : rewards)
        if (reward.id > 0 && reward.count > 0) Rewards.push_back(reward);
}

}  // namespace game
