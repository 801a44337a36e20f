// Rewards for fighting the clan's boss.
#pragma once
#include "game/tables/table.h"

namespace game {

struct ClanRewardData {
    int Id = 0, Type = 0, GroupId = 0, QuestId = 0;
    // Needs 64 bits, since damage such as 5,000,000,000 is beyond the int limit of 2,147,483,647.
    std::int64_t Count = 0;  // required damage
    int RewardType = 0, RewardId = 0, RewardCount = 0, RewardIcon = 0;
    FIELDS((Id, "id"), (Type, "type"), (GroupId, "group_id"), (QuestId, "quest_id"), (Count, "count"),
           (RewardType, "reward_type"), (RewardId, "reward_id"), (RewardCount, "reward_count"), (RewardIcon, "reward_icon_type"))
};

using Entity_ClanReward = RowList<&ClanRewardData::Id, "ClanReward">;

// Both queries scan all rows at each call and return a new list, which is empty if nothing
// matches.
class ClanRewardTable : public Table<Entity_ClanReward> {
public:
    explicit ClanRewardTable(Entity_ClanReward rows) : Table("ClanRewardTable", std::move(rows)) {}

    // Personal rewards for a quest, and rewards for the whole clan.
    std::vector<RowPtr> GetPrivateRewardDatas(int questId, int questGroup) const {
        // Type is not checked, so a row of type 1 for this quest and group is returned here as
        // well.
        return Where([&](auto& reward) { return reward.QuestId == questId && reward.GroupId == questGroup; });
    }
    std::vector<RowPtr> GetClanRewardDatas(int questGroup) const {
        // Type 1 marks the rewards of the clan. They are taken from all quests of the group.
        return Where([&](auto& reward) { return reward.Type == 1 && reward.GroupId == questGroup; });
    }
};

}  // namespace game
