/*
 * Builds the lists of badges, one class for each badge type. Each Init first lets the base class
 * store the callback and clear the old list, then creates the categories, and then places the
 * badges by a category key derived from their records. The key must be computed the same way on
 * both sides, or PlaceBadge finds no category.
 */
#include "game/ui/progression/achievements/lord_achievement_roots.h"

namespace game {

REGISTER(LordAchievementRootBase)
REGISTER(LordAchievementHeroRoot)
REGISTER(LordAchievementEquipmentRoot)
REGISTER(LordAchievementBadgeRoot)
REGISTER(LordAchievementMainstoryRoot)
REGISTER(LordAchievementGovernRoot)

namespace {

constexpr EWeapon badgeWeaponKinds[] = {EWeapon::Melee, EWeapon::Ranged, EWeapon::Magic};

}  // namespace

void LordAchievementRootBase::Init(BadgeAction callback) {
    // A list can thus be rebuilt without passing the callback again. It must be stored before any
    // badge is placed, as PlaceBadge hands it on.
    if (callback) onBadgeClicked = std::move(callback);
    ClearCategories();
}

void LordAchievementRootBase::Dispose() {
    scrollViewContent->SetAnchoredPosition({});
    ClearCategories();
}

void LordAchievementRootBase::ClearCategories() {
    // The categories are disposed before their entries are cleared, so that they give up their
    // subscriptions and handlers first.
    for (auto& [key, category] : categories) category->Dispose();
    categories.clear();
    ClearEntries(*scrollViewContent);
}

void LordAchievementRootBase::CreateNewCategory(std::string_view categoryName, EBadgeType type, int categoryKey) {
    auto& category = AddEntry(categoryTemplate, *scrollViewContent);
    category.Init(categoryName, type, categoryKey);
    // Keys must be unique within a list. A second category with the same key would take the first
    // one's place in the map, and the first would miss its Dispose.
    categories[categoryKey] = &category;
}

void LordAchievementRootBase::CreateStoryCategories(EBadgeType type) {
    for (auto& story : Game::GetOpenedMainStoryData(EMainStoryDifficulty::Level1))
        CreateNewCategory(story->NameMsg(), type, story->Index);
}

void LordAchievementRootBase::PlaceBadge(int categoryKey, int badgeKey, BadgeLevels records) {
    if (auto* category = categories.Find(categoryKey)) (*category)->AddBadge(badgeKey, std::move(records), onBadgeClicked);
    else LogError("No category for " + records.front().ToString());
}

void LordAchievementHeroRoot::Init(BadgeAction callback) {
    LordAchievementRootBase::Init(std::move(callback));
    for (auto weapon : badgeWeaponKinds) CreateNewCategory(Game::GetEnumMessage(weapon), EBadgeType::hero, int(weapon));
    // A group is sorted by the weapon of its first unit, whose value is also the category key.
    for (auto& [group, records] : GetBadgeRecords())
        PlaceBadge(int(GameTable::BattleUnit->GetGroup(group).front()->Weapon), group, records);
}

void LordAchievementEquipmentRoot::Init(BadgeAction callback) {
    LordAchievementRootBase::Init(std::move(callback));
    for (auto weapon : badgeWeaponKinds)
        CreateNewCategory(Game::GetEnumMessage(weapon), EBadgeType::weapon, int(EnumConvert::ToItemType(weapon)));
    for (auto& [group, records] : GetBadgeRecords())
        PlaceBadge(int(GameTable::ItemData(records.front().Id)->Type), group, records);
}

void LordAchievementBadgeRoot::Init(BadgeAction callback) {
    LordAchievementRootBase::Init(std::move(callback));
    // All career badges share this single category, so its key is a constant 0.
    CreateNewCategory(Game::GetMessage("1599"), EBadgeType::quest, 0);  // "Career"
    for (auto& [series, records] : GetBadgeRecords()) PlaceBadge(0, series, records);
}

void LordAchievementMainstoryRoot::Init(BadgeAction callback) {
    LordAchievementRootBase::Init(std::move(callback));
    CreateStoryCategories(EBadgeType::mainstory);
    // Dropping the last two digits leaves the chapter: quest 1203 goes to the category with key
    // 12.
    for (auto& [quest, records] : GetBadgeRecords()) PlaceBadge(quest / 100, quest, records);
}

void LordAchievementGovernRoot::Init(BadgeAction callback) {
    LordAchievementRootBase::Init(std::move(callback));
    CreateStoryCategories(EBadgeType::building);
    for (auto& [group, records] : GetBadgeRecords())
        if (HasCategory(group / 10)) PlaceBadge(group / 10, group, records);
}

}  // namespace game
