/*
 * Looks up missions by id and answers list queries for pass groups, mission groups and default
 * badges. The list queries scan the whole table and order their results themselves, so callers
 * don't depend on the order of the file.
 */
#include "game/tables/rewards/career_quest_table.h"

#include "game/tables/table_file.h"

namespace game {

REGISTER(CareerQuestData)
TABLE_FILE(GameTable::CareerQuest)

const Shared<const CareerQuestData>& GameTable::CareerQuestData(int id) { return CareerQuest->Get(id); }

// White is the zero value, so a badge without a color in the file counts as a default one.
static bool IsDefaultAchievementBadge(const CareerQuestData& quest) {
    return quest.QuestType == ECareerQuestType::AchievementBadge && quest.Color == EQualityColor::White;
}

GameTable::List<CareerQuestData> GameTable::GetDefaultAchievementBadgeData() {
    auto badges = CareerQuest->Where(IsDefaultAchievementBadge);
    SortBy(badges, &CareerQuestData::Id);
    return badges;
}

std::vector<int> CareerQuestTable::GetAllLevelPassGroupIds() const {
    // The set drops repeated groups and sorts the rest: 3, 1, 3 becomes 1, 3.
    std::set<int> groups;
    for (auto& [id, quest] : DataMap)
        if (quest->QuestType == ECareerQuestType::LevelPass) groups.insert(quest->GroupId);
    return {groups.begin(), groups.end()};
}

std::vector<CareerQuestTable::RowPtr> CareerQuestTable::GetCareerQuestsByGroupId(int groupId) const {
    auto quests = Where([&](auto& quest) { return quest.GroupId == groupId; });
    // Sorts by id, not by OrderNum. An unknown group gives an empty list.
    SortBy(quests, &CareerQuestData::Id);
    return quests;
}

}  // namespace game
