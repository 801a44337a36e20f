// The milestones of missions and passes.
#pragma once
#include "game/tables/enums/missions.h"
#include "game/tables/table.h"

namespace game {

// A milestone can hold four rewards: a basic one, a random one and two for the pass. The numbers
// default to 0, so a reward without columns in the file stays all zero.
struct PointRewardData {
    int Id = 0;
    ECareerQuestType QuestType{};
    int GroupId = 0, PointRequirement = 0, BasicRewardType = 0, BasicRewardId = 0, BasicRewardCount = 0, BasicRewardIconType = 0,
        RandomRewardType = 0, RandomRewardId = 0, RandomRewardCount = 0, PassRewardType_1 = 0, PassRewardId_1 = 0,
        PassRewardCount_1 = 0, PassRewardType_2 = 0, PassRewardId_2 = 0, PassRewardCount_2 = 0;
    // The basic reward is read from the reward columns, the random one from reward2, and the pass
    // rewards from pass1 and pass2. PointRequirement comes from pt_count.
    FIELDS((Id, "id"), (QuestType, "type"), (GroupId, "group_id"), (PointRequirement, "pt_count"),
           (BasicRewardType, "reward_type"), (BasicRewardId, "reward_id"), (BasicRewardCount, "reward_count"),
           (BasicRewardIconType, "reward_icon_type"), (RandomRewardType, "reward2_type"), (RandomRewardId, "reward2_id"),
           (RandomRewardCount, "reward2_count"), (PassRewardType_1, "pass1_type"), (PassRewardId_1, "pass1_id"),
           (PassRewardCount_1, "pass1_count"), (PassRewardType_2, "pass2_type"), (PassRewardId_2, "pass2_id"),
           (PassRewardCount_2, "pass2_count"))
};

using Entity_PointReward = RowList<&PointRewardData::Id, "PointReward">;

class PointRewardTable : public Table<Entity_PointReward> {
public:
    // The base must hold the rows before GroupBy runs, which the C++ order of initialization
    // ensures.
    explicit PointRewardTable(Entity_PointReward rows)
        : Table("PointRewardTable", std::move(rows)), DataGroupMap(GroupBy(&PointRewardData::GroupId)) {}

    // The key is GroupId alone, so rows of different QuestType with the same group number share a
    // list.
    Groups<int> DataGroupMap;
};

}  // namespace game
