// The bonuses that a category's score earns, and the window that lists them.
#pragma once
#include "game/ui/common/widgets.h"
#include "game/ui/progression/achievements/badge_records.h"

namespace game {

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
