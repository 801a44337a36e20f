// The badge of the achievement page and its tip.
#pragma once
#include "game/ui/common/widgets.h"
#include "game/ui/progression/achievements/badge_records.h"
#include "game/ui/progression/forward.h"

namespace game {

using BadgeAction = Action<UIBadgeAchievement&>;

// One widget stands for a whole group of levels, and recordIdx picks the level it shows. Type, Id
// and the flags read through that index, so a caller that keeps an id across a level change holds
// the id of the old level.
class UIBadgeAchievement : public Component {
    COMPONENT(UIBadgeAchievement, Component)
    FIELDS(badge, iconNameText, iconButton, collectRewardClickEffect, isAchievedEffect, layoutTypes, starIconImage,
           starAmountText, qualityImage, qualityText, levelText)

public:
    // Call this before the accessors below, as they need a selected level.
    void Setup(int group, BadgeLevels levels);
    void SetupCallback(BadgeAction callback) { onBadgeClicked = std::move(callback); }
    void CheckRecord();  // advances to the next level if that is achieved
    void PlayClickEfx();

    // The initial index of -1 turns into a huge unsigned value that lies outside any list, so this
    // must not be called before a level is selected.
    const BadgeRecord& Current() const { return records.at(std::size_t(recordIdx)); }
    EBadgeType Type() const { return Current().Type; }
    int Id() const { return Current().Id; }
    bool IsAchieved() const { return Current().IsAchieved; }
    bool IsReceived() const { return Current().IsReceived(); }
    // The bool adds 1 or 0. With three levels, index 1 gives record 2, while index 2 is the last
    // one and gives itself, so the result never lies past the end.
    const BadgeRecord& GetNextRecord() const { return records.at(std::size_t(recordIdx + !IsMaxLevel())); }
    bool IsMaxLevel() const { return recordIdx + 1 >= std::ssize(records); }

    int Group = 0, ScoreMax = 0;

private:
    // The named layouts count from 0 because they index layoutTypes. A new one must take the same
    // position in both.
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
    // Stays -1 until a level is selected.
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

}  // namespace game
