// The badge of the achievement page, its tip, and the table of a category's bonuses.
#pragma once
#include "game/ui/common/widgets.h"
#include "game/ui/progression/achievements/badge_records.h"

namespace game {

class UIBadgeAchievement;
using BadgeAction = Action<UIBadgeAchievement&>;

class UIBadgeAchievement : public Component {
    COMPONENT(UIBadgeAchievement, Component)
    FIELDS(badge, iconNameText, iconButton, collectRewardClickEffect, isAchievedEffect, layoutTypes, starIconImage,
           starAmountText, qualityImage, qualityText, levelText)

public:
    void Setup(int group, BadgeLevels levels);
    void SetupCallback(BadgeAction callback) { onBadgeClicked = std::move(callback); }
    void CheckRecord();  // advances to the next level if that is achieved
    void PlayClickEfx();

    const BadgeRecord& Current() const { return records.at(std::size_t(recordIdx)); }
    EBadgeType Type() const { return Current().Type; }
    int Id() const { return Current().Id; }
    bool IsAchieved() const { return Current().IsAchieved; }
    bool IsReceived() const { return Current().IsReceived(); }
    const BadgeRecord& GetNextRecord() const { return records.at(std::size_t(recordIdx + !IsMaxLevel())); }
    bool IsMaxLevel() const { return recordIdx + 1 >= std::ssize(records); }

    int Group = 0, ScoreMax = 0;

private:
    enum Layout { NoLayout = -1, HeroLayout, WeaponLayout, MainstoryLayout, QuestLayout };

    // Selects the first claimable level, else the last one received, else the first.
    void SetRecord(BadgeLevels levels);
    void SetUI(int idx);
    Layout ShowMarks(const BadgeRecord& level);
    void SetLayout(int index);
    void SetAchieveEfx(bool enable) { isAchievedEffect->SetActive(enable); }

    Ref<UIBadge> badge;
    Ref<NorvaneText> iconNameText, starAmountText, qualityText, levelText;
    Ref<NorvaneButton> iconButton;
    Ref<ParticleSystem> collectRewardClickEffect;
    Ref<Object> isAchievedEffect;
    std::vector<Ref<Object>> layoutTypes;  // by Layout
    Ref<Image> starIconImage, qualityImage;

    BadgeAction onBadgeClicked;
    BadgeLevels records;
    int recordIdx = -1;
};

class LordAchievementTipWindow : public Component {
    COMPONENT(LordAchievementTipWindow, Component)
    FIELDS(displayObj, badge, itemRewardTemplate, closeButton, rewardRoot, badgeNameText, badgeDescriptionText, scoreText,
           layoutNormal, layoutMaxLevel)

public:
    void Set(const UIBadgeAchievement& source);  // describes the next level to reach
    void CloseWindow();
    bool IsOpen() const { return displayObj->IsActive(); }

private:
    Ref<Object> displayObj, layoutNormal, layoutMaxLevel;
    Ref<UIBadge> badge;
    Ref<ItemRewardCareer> itemRewardTemplate;
    Ref<NorvaneButton> closeButton;
    Ref<Transform> rewardRoot;
    Ref<NorvaneText> badgeNameText, badgeDescriptionText, scoreText;
};

// The bonus rows of one category.
struct AchievementBonus {
    // Buff types 0 and 2 raise attack, 1 and 3 hit points.
    static void OpenTip(int buffType);

    AchievementBonus(EBadgeType type, int categoryKey);            // logs an error if there are no rows
    int BuffType() const { return rows.front()->RewardType - 1; }  // the first row decides
    float TotalAt(int score) const;

    std::vector<Shared<const AchievementBuffData>> rows;
};

class LordAchievementBuffLevelUnit : public Component {
    COMPONENT(LordAchievementBuffLevelUnit, Component)
    FIELDS(buffTypeImage, buffTypeTipButton, alreadyGetIconImage, scoreText, buffAmountText, unachievedBuffTypeSprite,
           achievedBuffTypeSprite, unachievedSoreColor, achievedScoreColor, unachievedBuffAmountColor, achievedBuffAmountColor)

public:
    void Set(int score, int buffType, float buffAmount, bool isAlreadyGet);  // a ratio
    void Set(int score, int buffType, int buffAmount, bool isAlreadyGet);    // a flat amount

private:
    void Show(int score, int buffType, std::string_view amount, bool isAlreadyGet);

    Ref<Image> buffTypeImage, alreadyGetIconImage;
    Ref<NorvaneButton> buffTypeTipButton;
    Ref<Label> scoreText, buffAmountText;
    std::vector<SpritePtr> unachievedBuffTypeSprite, achievedBuffTypeSprite;  // by buff type
    Color unachievedSoreColor, achievedScoreColor, unachievedBuffAmountColor, achievedBuffAmountColor;
};

class LordAchievementBuffInfoWindow : public Component {
    COMPONENT(LordAchievementBuffInfoWindow, Component)
    FIELDS(displayObj, buffLevelUnitTemplate, closeButton, levelUnitScrollRoot, totalBuffAmountText)

public:
    void Set(EBadgeType type, int categoryKey, int curScore);
    void CloseWindow();

private:
    Ref<Object> displayObj;
    Ref<LordAchievementBuffLevelUnit> buffLevelUnitTemplate;
    Ref<NorvaneButton> closeButton;
    Ref<RectTransform> levelUnitScrollRoot;
    Ref<NorvaneText> totalBuffAmountText;

    int buffType = 0;
    float buffValue = 0;
};

}  // namespace game
