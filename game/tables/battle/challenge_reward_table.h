// Resource dungeon payouts: a fixed amount plus bonuses per tower and per second.
#pragma once
#include "game/tables/table.h"

namespace game {

struct ChallengeRewardData {
    int Index = 0;  // quest id
    int Tower = 0, QuestTime = 0, Guaranteed = 0, RewardId = 0;
    FIELDS((Index, "quest_id"), (Tower, "tower"), (QuestTime, "quest_time"), (Guaranteed, "guaranteed"), (RewardId, "reward_id"))
};

using Entity_ChallengeReward = RowList<&ChallengeRewardData::Index, "ChallengeReward">;

class ChallengeRewardTable : public Table<Entity_ChallengeReward> {
public:
    explicit ChallengeRewardTable(Entity_ChallengeReward rows) : Table("ChallengeRewardTable", std::move(rows)) {}
};

}  // namespace game
