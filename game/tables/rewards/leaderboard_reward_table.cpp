/*
 * Registers the leaderboard rewards, looks them up by id and finds the arena bracket of a rank.
 */
#include "game/tables/rewards/leaderboard_reward_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(LeaderboardRewardData)
TABLE_FILE(GameTable::LeaderboardReward)

const Shared<const LeaderboardRewardData>& GameTable::LeaderboardRewardData(int id) { return LeaderboardReward->Get(id); }

LeaderboardRewardTable::RowPtr LeaderboardRewardTable::GetPvpReward(int rank) const {
    // Without this check, ranks 0 and below would match the first bracket.
    if (rank < 1) return nullptr;
    // Compares only the upper ends, so the brackets must be in ascending order. A rank in a gap
    // gets the next bracket: 11 falls into 50 to 100.
    auto bracket = std::ranges::find_if(PvpData, [&](auto& bracket) { return rank <= bracket->rankMax; });
    return bracket == PvpData.end() ? nullptr : *bracket;
}

}  // namespace game
