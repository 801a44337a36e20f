#include "game/ui/progression/novice/novice_groups.h"

namespace game {

std::vector<NoviceGroup> NoviceGroup::AllOf(ECareerQuestType type) {
    auto quests = QuestsOfType(type);
    std::ranges::sort(quests, {}, [](auto& quest) { return std::pair(quest->GroupId, quest->Id); });
    std::vector<NoviceGroup> groups;
    int points = 0;
    for (auto& quest : quests) {
        if (groups.empty() || groups.back().id != quest->GroupId) {
            groups.push_back({quest->GroupId, {}});
            points = 0;
        }
        points += quest->RewardPoint;
        auto chest = GameTable::PointReward->First(
            [&](auto& row) { return row.GroupId == quest->GroupId && row.PointRequirement == points && row.BasicRewardId > 0; });
        groups.back().slots.push_back({quest, chest});
    }
    return groups;
}

int NoviceGroup::ReachedCount(const NoviceQuestData& record) const {
    return int(std::ranges::count_if(slots, [&](auto& slot) { return game::IsComplete(record, *slot.quest); }));
}

bool NoviceGroup::HasWaitingChest(const NoviceQuestData& record) const {
    return std::any_of(slots.begin(), slots.begin() + ReachedCount(record),
                       [&](auto& slot) { return slot.chest && !ListsId(record.rewardList, slot.chest->Id); });
}

}  // namespace game
