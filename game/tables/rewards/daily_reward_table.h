// Rewards by day: for logging in, first purchases and subscriptions.
#pragma once
#include "game/tables/item_count.h"
#include "game/tables/table.h"

namespace game {

struct DailyRewardData {
    int Index = 0, Type = 0, Group = 0, Day = 0;
    std::string Spine;
    // Filled by AfterRead from the raw columns, so it can hold fewer than three entries and
    // positions may shift.
    std::vector<ItemCount> Rewards;
    FIELDS((Index, "id"), (Type, "type"), (Group, "group"), (Day, "day"), (Spine, "spine"), effect, (rewards, "reward_*_#"))
    void AfterRead();

    // Other effect values, such as 2, don't count as special.
    bool IsSpecialReward() const { return effect == 1; }

private:
    int effect = 0;
    // The raw columns, numbered from 1: reward_quantity_3 fills the count of rewards[2].
    std::array<ItemCount, 3> rewards{};
};

using Entity_DailyReward = RowList<&DailyRewardData::Index, "DailyReward">;

class DailyRewardTable : public Table<Entity_DailyReward> {
public:
    // The base takes the rows first, and GroupBy then builds the index from them.
    explicit DailyRewardTable(Entity_DailyReward rows)
        : Table("DailyRewardTable", std::move(rows), IfMissing::ThrowWithId), DataGroupMap(GroupBy(&DailyRewardData::Group)) {}
    const std::vector<RowPtr>& GetGroup(int group) const { return InGroup(DataGroupMap, group, "group="); }

    Groups<int> DataGroupMap;
};

}  // namespace game
