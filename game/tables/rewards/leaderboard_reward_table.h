// Rewards by rank, in the arena and against the world bosses.
#pragma once
#include "game/tables/table.h"

namespace game {

struct LeaderboardRewardData {
    int Id = 0, typeId = 0, rankMin = 0, rankMax = 0, rewardId = 0, rewardCount = 0, badgeId = 0;
    FIELDS((Id, "id"), (typeId, "type_id"), (rankMin, "rank_min"), (rankMax, "rank_max"), (rewardId, "reward_id"),
           (rewardCount, "reward_count"), (badgeId, "badge_id"))
};

class LeaderboardRewardTable : public Table<&LeaderboardRewardData::Id> {
public:
    explicit LeaderboardRewardTable(Rows rows) : Table("LeaderboardRewardTable", std::move(rows)) {}
};

}  // namespace game
