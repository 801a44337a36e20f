// The windows after a result: the chase, which repeats a world war battle as a sweep, and the notice of an unlocked quest.
#pragma once
#include "game/ui/common/forward.h"
#include "game/ui/screen.h"
#include "runtime/motion/particles.h"

namespace game {

// A soldier card with its losses.
class BattleResultSoldierLoss : public Component {
    COMPONENT(BattleResultSoldierLoss, Component)
    FIELDS(uiCard, lossAmountBgImg, canvasGroup, lossAmountText, remainAmountText, lossAmountTransform, bannerInTrial,
           inTrialParticleEffect, inTrialText, inTrialCanvas)

public:
    void Init(int battleUnitId, int lossAmount, int remainAmount, bool playerWon, int baseSorting);

private:
    bool IsOnTrial() const;  // the player lacks the building that trains these soldiers

    Ref<UICard> uiCard;
    Ref<NorvaneMultiStateImage> lossAmountBgImg;
    Ref<CanvasGroup> canvasGroup;
    Ref<Label> lossAmountText, inTrialText;
    Ref<NorvaneText> remainAmountText;
    Ref<Transform> lossAmountTransform;
    Ref<Object> bannerInTrial;
    Ref<ParticleSystem> inTrialParticleEffect;
    Ref<CanvasLayer> inTrialCanvas;
    int soldierUnitId = 0;
    bool isPlayerWin = false;

public:
    // Unused interface (docs/architecture.md)
    void Show(bool /*isVanished*/) { GetObject().SetActive(true); }
    void ShowLossAmount() { ScaleTo(lossAmountTransform, 1, 0.3).SetEase(Ease::OutBack); }
    void MoveTo(Vector3 targetPos, float moveDuration, bool isFinalMove);
    void InitEffect();
};

// Asks how often to repeat the battle.
class BattleResultChase : public Component {
    COMPONENT(BattleResultChase, Component)
    FIELDS(soldierLossSample, layoutContent, requireItemIcon, requiredCountText, sliderTitleText, countSlider, confirmButton)
    METHODS(OnChaseCountChanged, OnButtonClickConfirm, OnButtonClickClose)

public:
    struct ChaseData {
        int requiredId = 0, requiredCount = 0;  // the cost of one chase
        std::vector<Shared<PlayerCardData>> playerCards;
        bool isPlayerWin = false;
        int layerOrder = 0;
        Action<int> callback;  // receives the count
    };

    void Set(ChaseData data);
    bool ValidateChaseCount(int count) const { return Owned() >= std::int64_t(count) * chaseData.requiredCount; }
    void OnChaseCountChanged(float value);
    void OnButtonClickConfirm();
    void OnButtonClickClose() { GetObject().SetActive(false); }

private:
    std::int64_t Owned() const { return Game::PlayerData()->items->GetItemAmount(chaseData.requiredId); }

    Ref<BattleResultSoldierLoss> soldierLossSample;
    Ref<RectTransform> layoutContent;
    Ref<Image> requireItemIcon;
    Ref<NorvaneText> requiredCountText, sliderTitleText;
    Ref<NorvaneSlider> countSlider;
    Ref<NorvaneButton> confirmButton;
    std::vector<Ref<BattleResultSoldierLoss>> soldierLosses;
    ChaseData chaseData;
    int chaseCount = 0;
};

// The strip that shows the count after a chase.
class BattleResultChaseModule : public Component {
    COMPONENT(BattleResultChaseModule, Component)
    INNER_ENUM(EModuleMode, Yellow, Blue)
    FIELDS(chaseRect, chaseBg, chaseCountText)

public:
    void SetModule(EModuleMode mode, int count);
    Routine ShowPerform();

private:
    Ref<RectTransform> chaseRect;
    Ref<NorvaneMultiStateImage> chaseBg;
    Ref<NorvaneText> chaseCountText;
};

class BattleResultUnlockQuestWindow : public Component {
    COMPONENT(BattleResultUnlockQuestWindow, Component)
    FIELDS(particle, contentText)

public:
    void Init();
    Routine PerformSequence(std::string messageIndex);

private:
    Ref<Object> particle;
    Ref<Label> contentText;
};

}  // namespace game
