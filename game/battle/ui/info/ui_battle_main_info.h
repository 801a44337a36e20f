// The band at the top of a battle screen: the countdown, the stars or a boss's milestones and HP, and the money earned.
#pragma once
#include "game/battle/forward.h"
#include "game/ui/screen.h"
#include "runtime/motion/particles.h"

namespace game {

// The quest's three stars. Each shatters when its condition fails.
class UIBattleConditionStar : public Component {
    COMPONENT(UIBattleConditionStar, Component)
    FIELDS(starTipButton, allConditionStars, starReviewVariant, allStarShatterEffects)
    METHODS(ShowStarTip)

public:
    // Shows the stars and subscribes to the battle status and to failed conditions.
    void Init();
    void ShowStarTip();
    // The first argument is the failed condition's index as an int, which is also the index of its
    // star.
    void OnQuestConditionFailed(const EventArguments& arguments);
    // Reacts to the Start status and ignores the others.
    void DisableTip(EBattleStatus status);

private:
    Ref<NorvaneEmptyButton> starTipButton;
    std::vector<Ref<Image>> allConditionStars;
    SpritePtr starReviewVariant;
    // Parallel to allConditionStars: the effect at an index belongs to the star at that index.
    std::vector<Ref<ParticleSystem>> allStarShatterEffects;
};

// Hidden until the boss first reports its HP.
class UIBattleWBHpBar : public Component {
    COMPONENT(UIBattleWBHpBar, Component)
    FIELDS(hpBar, hpText)

public:
    void Init();
    void OnBossHPUpdate(const EventArguments& arguments);

private:
    Ref<NorvaneBar> hpBar;
    Ref<NorvaneText> hpText;
    // The remaining and maximum HP last drawn. The negative start keeps a first report of zeros
    // from passing as already shown.
    std::pair<float, float> shownHp{-1, -1};
};

// Counts the milestones reached in this battle and shows how far the score is towards the next
// one.
class UIBattleWBMilestoneCounter : public Component {
    COMPONENT(UIBattleWBMilestoneCounter, Component)
    FIELDS(icon, countText, progressText, progress)

public:
    void Init(int questId);
    void UpdateMilestone(const EventArguments&);
    // Expects the score as a float, then the next and the previous milestone as 64-bit integers.
    void UpdateMilestoneProgress(const EventArguments& arguments);

private:
    Ref<Image> icon, progress;
    Ref<NorvaneText> countText, progressText;
    int milestoneCount = 0;
};

// Owns no timer. It passes the events of the one given to Follow on to the countdown and works out
// the income from them.
class UIBattleMainInfo : public Component {
    COMPONENT(UIBattleMainInfo, Component)
    FIELDS(battleTimerPanel, conditionStarPanel, wbMilestoneCounterPanel, wbHpBar, moneyIncome, moneyIncomeValueText,
           sceneBuffHint)

public:
    void Init();
    // Adds four handlers to the timer, so call it once for each timer.
    void Follow(AppTimer& battleTimer);
    void OnBattleTimerUpdate(AppTimer& timer);
    void OnBattleTimerEnd(AppTimer& timer);
    void OnBattleTimerPause(AppTimer& timer);
    void OnBattleTimerResume(AppTimer& timer);
    // Takes the seconds left, not the seconds elapsed.
    void UpdateMoneyIncome(int remainingTime);

private:
    Ref<UIBattleTimerPanel> battleTimerPanel;
    Ref<UIBattleConditionStar> conditionStarPanel;
    Ref<UIBattleWBMilestoneCounter> wbMilestoneCounterPanel;
    Ref<UIBattleWBHpBar> wbHpBar;
    Ref<Object> moneyIncome;
    Ref<NorvaneText> moneyIncomeValueText;
    Ref<SceneBuffHint> sceneBuffHint;
    // Stays 0 unless the quest is a money quest with an income row.
    int moneyIncomePerSecond = 0;
};

}  // namespace game
