#include "game/ui/progression/novice/novice_groups.h"

namespace game {

namespace {

PointRewardRow FindChest(int group, int points) {
    return GameTable::PointReward->First(
        [=](auto& row) { return row.GroupId == group && row.PointRequirement == points && row.BasicRewardId > 0; });
}

}  // namespace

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
        groups.back().slots.push_back({quest, FindChest(quest->GroupId, points)});
    }
    return groups;
}

int NoviceGroup::ReachedCount(const NoviceQuestData& record) const {
    return int(std::ranges::count_if(slots, [&](auto& slot) { return game::IsComplete(record, *slot.quest); }));
}

bool NoviceGroup::HasWaitingChest(const NoviceQuestData& record) const {
    int points = 0;
    for (auto& slot : slots) {
        if (!game::IsComplete(record, *slot.quest)) continue;
        points += slot.quest->RewardPoint;
        if (auto chest = FindChest(id, points); chest && !ListsId(record.rewardList, chest->Id)) return true;
    }
    return false;
}

}  // namespace game
