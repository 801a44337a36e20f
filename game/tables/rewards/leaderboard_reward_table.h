// Rewards by rank, in the arena and against the world bosses.
#pragma once
#include "game/tables/table.h"

namespace game {

struct LeaderboardRewardData {
    int Id = 0;
    int typeId = 0;  // 1 is the arena, any other a group of world bosses
    int rankMin = 0, rankMax = 0, rewardId = 0, rewardCount = 0, badgeId = 0;
    FIELDS((Id, "id"), (typeId, "type_id"), (rankMin, "rank_min"), (rankMax, "rank_max"), (rewardId, "reward_id"),
           (rewardCount, "reward_count"), (badgeId, "badge_id"))
};

using Entity_LeaderboardReward = RowList<&LeaderboardRewardData::Id, "LeaderboardReward">;

class LeaderboardRewardTable : public Table<Entity_LeaderboardReward> {
public:
    explicit LeaderboardRewardTable(Entity_LeaderboardReward rows)
        : Table("LeaderboardRewardTable", std::move(rows)), PvpData(GetByGroupId(1)) {}

    const RowPtr& Find(int id) const { return Get(id, IfMissing::LogError); }  // or null
    std::vector<RowPtr> GetByGroupId(int groupId) const {
        return Where([&](auto& bracket) { return bracket.typeId == groupId; });
    }
    RowPtr GetPvpReward(int rank) const;  // or null

    std::vector<RowPtr> PvpData;  // from the best ranks to the worst
};

}  // namespace game
