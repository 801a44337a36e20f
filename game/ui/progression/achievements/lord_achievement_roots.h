// The lists of the achievement page, one for each badge type. A list creates its categories and places its badges in them.
#pragma once
#include "game/ui/progression/achievements/lord_achievement_category.h"

namespace game {

class LordAchievementRootBase : public Component {
    COMPONENT(LordAchievementRootBase, Component)
    FIELDS(categoryTemplate, scrollViewContent)

public:
    // Rebuilds the list. An empty callback keeps the previous one.
    virtual void Init(BadgeAction callback);
    void Dispose();

protected:
    void CreateNewCategory(std::string_view categoryName, EBadgeType type, int categoryKey);
    void CreateStoryCategories(EBadgeType type);  // one for each opened chapter
    bool HasCategory(int categoryKey) const { return categories.Contains(categoryKey); }
    // Logs and leaves out a badge whose category does not exist.
    void PlaceBadge(int categoryKey, int badgeKey, BadgeLevels records);

private:
    void ClearCategories();

    Ref<LordAchievementCategory> categoryTemplate;
    Ref<RectTransform> scrollViewContent;
    OrderedMap<int, Ref<LordAchievementCategory>> categories;
    BadgeAction onBadgeClicked;
};

class LordAchievementHeroRoot : public LordAchievementRootBase {
    COMPONENT(LordAchievementHeroRoot, LordAchievementRootBase)
    FIELDS()

public:
    static BadgeMap GetBadgeRecords() { return BuildBadgeRecords(EBadgeType::hero); }
    void Init(BadgeAction callback) override;
};

class LordAchievementEquipmentRoot : public LordAchievementRootBase {
    COMPONENT(LordAchievementEquipmentRoot, LordAchievementRootBase)
    FIELDS()

public:
    static BadgeMap GetBadgeRecords() { return BuildBadgeRecords(EBadgeType::weapon); }
    void Init(BadgeAction callback) override;
};

// Career quests.
class LordAchievementBadgeRoot : public LordAchievementRootBase {
    COMPONENT(LordAchievementBadgeRoot, LordAchievementRootBase)
    FIELDS()

public:
    static BadgeMap GetBadgeRecords() { return BuildBadgeRecords(EBadgeType::quest); }
    void Init(BadgeAction callback) override;
};

// Story bosses.
class LordAchievementMainstoryRoot : public LordAchievementRootBase {
    COMPONENT(LordAchievementMainstoryRoot, LordAchievementRootBase)
    FIELDS()

public:
    static BadgeMap GetBadgeRecords() { return BuildBadgeRecords(EBadgeType::mainstory); }
    void Init(BadgeAction callback) override;
};

// Buildings. The page has no tab for this list.
class LordAchievementGovernRoot : public LordAchievementRootBase {
    COMPONENT(LordAchievementGovernRoot, LordAchievementRootBase)
    FIELDS()

public:
    static BadgeMap GetBadgeRecords() { return BuildBadgeRecords(EBadgeType::building); }
    void Init(BadgeAction callback) override;
};

}  // namespace game
