// Rewards for collected stars.
#pragma once
#include "game/tables/enums/missions.h"
#include "game/tables/table.h"

namespace game {

struct StoryRewardData {
    int Id = 0;
    // Rows are keyed by Id alone, so the difficulty and milestone have to be matched by the
    // caller.
    EStarReward Difficulty{};
    int Milestone = 0, ItemId = 0, ItemCount = 0;
    // Milestone is filled from the column "integral", not from one of its own name.
    FIELDS((Id, "id"), (Difficulty, "difficulty"), (Milestone, "integral"), (ItemId, "reward_id"), (ItemCount, "reward_count"))
};

using Entity_StoryReward = RowList<&StoryRewardData::Id, "StoryReward">;

class StoryRewardTable : public Table<Entity_StoryReward> {
public:
    explicit StoryRewardTable(Entity_StoryReward rows) : Table("StoryRewardTable", std::move(rows)) {}
};

}  // namespace game
