// Settles a cleared quest several times without fighting: the player picks the count, sees its cost, and gets the rewards after a
// short animation. Level-up notices are held back until it closes; the opener then shows them.
#pragma once
#include "game/ui/common/forward.h"
#include "game/ui/common/subscriptions.h"
#include "game/ui/screen.h"
#include "runtime/motion/animator.h"

namespace game {

// A cost line: "held/required".
class SweepRequireItem : public Component {
    COMPONENT(SweepRequireItem, Component)
    FIELDS(icon, countText)

public:
    void Set(std::int64_t requireCount, std::int64_t playerAmount);

private:
    Ref<Image> icon;
    Ref<NorvaneText> countText;
};

class UISweep : public UICanvasBase {
    COMPONENT(UISweep, UICanvasBase)
    FIELDS(sweepCountLayout, sweepResultLayout, requireItem0, requireItem1, sweepHintText, sweepCountText, countSlider,
           sweepResultRect, sweepAnimator, animationNumberText, sweepProcessCanvasGroup, resultCanvasGroup, itemRef,
           rewardContent, buttonImage, operationButton, operationAllAreaButton)
    METHODS(OnSliderValueChanged, OnButtonClickSweep)

public:
    static constexpr const char* AssetName = "ui_sweep";

    void Init(int questId);
    void OnSliderValueChanged(float value);
    void OnButtonClickSweep();
    void SkipAnimation();
    void PlaySweepPerform();

protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void RefreshCounts();
    void RefreshCost();
    int CountToBuy() const;
    Routine RequestSweep();
    Routine SweepPerform();
    void SetOperation(const char* labelId, int imageState, Action<> action);
    void EnableOperation(bool enable);

    Ref<Object> sweepCountLayout, sweepResultLayout;
    Ref<SweepRequireItem> requireItem0, requireItem1;  // energy, diamonds
    Ref<NorvaneText> sweepHintText, sweepCountText, animationNumberText;
    Ref<NorvaneSlider> countSlider;
    Ref<RectTransform> sweepResultRect, rewardContent;
    Ref<Animator> sweepAnimator;
    Ref<CanvasGroup> sweepProcessCanvasGroup, resultCanvasGroup;
    Ref<ItemReward> itemRef;
    Ref<NorvaneMultiStateImage> buttonImage;
    Ref<NorvaneButton> operationButton;
    Ref<NorvaneEmptyButton> operationAllAreaButton;

    Shared<const QuestData> questData;
    QuestQuota questCount;
    std::int64_t requiredEnergy = 0, requiredDiamond = 0;
    Shared<BattleResultData> battleResultData;
    ScopedSwitch holdNotices;
    Tween reveal;
    Subscriptions subscriptions;
};

}  // namespace game
