// Rewards for fighting a world boss.
#pragma once
#include "game/tables/table.h"

namespace game {

struct WorldBossRewardData {
    int Id = 0, Type = 0, GroupId = 0, QuestId = 0;
    // It is 64 bits wide, so a damage total above 2,147,483,647 still fits.
    std::int64_t Count = 0;  // required damage
    int RewardType = 0, RewardId = 0, RewardCount = 0, RewardIcon = 0;
    FIELDS((Id, "id"), (Type, "type"), (GroupId, "group_id"), (QuestId, "quest_id"), (Count, "count"),
           (RewardType, "reward_type"), (RewardId, "reward_id"), (RewardCount, "reward_count"), (RewardIcon, "reward_icon_type"))
};

using Entity_WMReward = RowList<&WorldBossRewardData::Id, "WMReward">;

class WorldBossRewardTable : public Table<Entity_WMReward> {
public:
    explicit WorldBossRewardTable(Entity_WMReward rows) : Table("WorldBossRewardTable", std::move(rows)) {}

    // Scans the rows on each call and returns those of the group. A group that no row names gives
    // an empty list, not an exception.
    std::vector<RowPtr> GetGroup(int groupId) const {
        return Where([&](auto& reward) { return reward.GroupId == groupId; });
    }
    // Both values must match, so rows of the same quest with another type are left out.
    std::vector<RowPtr> GetByQuest(int questId, int type) const {
        return Where([&](auto& reward) { return reward.QuestId == questId && reward.Type == type; });
    }
};

}  // namespace game
