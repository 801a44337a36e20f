// The badge of the achievement page, its tip, and the table of a category's bonuses.
#pragma once
#include "game/ui/common/widgets.h"
#include "game/ui/progression/achievements/badge_records.h"

namespace game {

class UIBadgeAchievement : public Component {
    COMPONENT(UIBadgeAchievement, Component)
    FIELDS(badge, iconNameText, iconButton, collectRewardClickEffect, isAchievedEffect, markObj, markImage, markText)

public:
    // Shows the first claimable level, else the last one received, else the first.
    void Setup(int group, BadgeLevels levels, Action<UIBadgeAchievement&> onBadgeClicked);
    const BadgeRecord& Current() const { return records.at(recordIdx); }
    const BadgeRecord& GetNextRecord() const { return records.at(recordIdx + !IsMaxLevel()); }
    bool IsMaxLevel() const { return recordIdx + 1 >= records.size(); }
    int ScoreMax() const;

    int Group = 0;

private:
    void SetUI();

    Ref<UIBadge> badge;
    Ref<NorvaneText> iconNameText, markText;
    Ref<NorvaneButton> iconButton;
    Ref<ParticleSystem> collectRewardClickEffect;
    Ref<Object> isAchievedEffect, markObj;  // the mark shows stars, rarity or difficulty
    Ref<Image> markImage;
    BadgeLevels records;
    std::size_t recordIdx = 0;
};

class LordAchievementTipWindow : public Component {
    COMPONENT(LordAchievementTipWindow, Component)
    FIELDS(badge, reward, badgeNameText, badgeDescriptionText, scoreText, layoutNormal, layoutMaxLevel)
    METHODS(CloseWindow)

public:
    void Set(const UIBadgeAchievement& source);
    void CloseWindow() { GetObject().SetActive(false); }
    bool IsOpen() const { return GetObject().IsActive(); }

private:
    Ref<UIBadge> badge;
    Ref<ItemReward> reward;
    Ref<NorvaneText> badgeNameText, badgeDescriptionText, scoreText;
    Ref<Object> layoutNormal, layoutMaxLevel;
};

// The bonus rows of one category. The first row decides which statistic they raise.
struct AchievementBonus {
    AchievementBonus(EBadgeType type, int categoryKey);
    float TotalAt(int score) const;
    void ShowKind(NorvaneButton& icon) const;  // a tap explains the statistic

    std::vector<Shared<const AchievementBuffData>> rows;
};

class LordAchievementBuffLevelUnit : public Component {
    COMPONENT(LordAchievementBuffLevelUnit, Component)
    FIELDS(buffTypeTipButton, alreadyGetIconImage, scoreText, buffAmountText, unachievedSoreColor, achievedScoreColor)

public:
    void Set(const AchievementBonus& bonus, const AchievementBuffData& row, bool isAlreadyGet);

private:
    Ref<NorvaneButton> buffTypeTipButton;
    Ref<Image> alreadyGetIconImage;
    Ref<Label> scoreText, buffAmountText;
    Color unachievedSoreColor, achievedScoreColor;
};

class LordAchievementBuffInfoWindow : public Component {
    COMPONENT(LordAchievementBuffInfoWindow, Component)
    FIELDS(buffLevelUnitTemplate, levelUnitScrollRoot, totalBuffAmountText)
    METHODS(CloseWindow)

public:
    void Set(EBadgeType type, int categoryKey, int curScore);
    void CloseWindow() { GetObject().SetActive(false); }

private:
    Ref<LordAchievementBuffLevelUnit> buffLevelUnitTemplate;
    Ref<Transform> levelUnitScrollRoot;
    Ref<NorvaneText> totalBuffAmountText;
};

}  // namespace game
