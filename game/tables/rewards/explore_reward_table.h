// The blocks of the exploration island and their rewards.
#pragma once
#include "game/tables/item_count.h"
#include "game/tables/table.h"

namespace game {

struct ExploreRewardData {
    int Index = 0;
    std::string Name;
    int GroupId = 0, ExploreCost = 0;
    // Entries keep their column position: the item of column 6 is at index 5, even if the others
    // are empty.
    std::array<ItemCount, 6> RewardDataList{};  // includes empty entries
    // Read from the seventh pair of columns, which the array of six doesn't reach.
    ItemCount BonusRewardData;
    FIELDS((Index, "id"), (Name, "name"), (GroupId, "group_id"), (ExploreCost, "explore_count"),
           (RewardDataList, "reward_item_*_#"), (BonusRewardData, "reward_item_*_7"))

    bool HasBonusReward() const { return BonusRewardData.id > 0; }
};

using Entity_ExploreReward = RowList<&ExploreRewardData::Index, "ExploreReward">;

class ExploreRewardTable : public Table<Entity_ExploreReward> {
public:
    // Get throws MissingRow for an unknown id.
    explicit ExploreRewardTable(Entity_ExploreReward rows) : Table("ExploreRewardTable", std::move(rows)) {}
};

}  // namespace game
