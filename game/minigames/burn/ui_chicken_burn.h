// The chicken burn mini-game. The player tilts a coop full of eggs and touches them to hatch the chicks of one color before the
// time runs out. Each class can be played once; its score fills a points bar with five chests.
#pragma once
#include "game/minigames/forward.h"
#include "game/ui/common/forward.h"
#include "game/ui/screen.h"
#include "runtime/motion/particles.h"

namespace game {

class UIChickenBurn : public UICanvasBase {
    COMPONENT(UIChickenBurn, UICanvasBase)
    FIELDS(defaultContain, closeBtn, infoBtn, classToggleGroup, classFinishObjs, defaultTop, defaultBottom, startBtnContain,
           startBtn, missionPanel, missionAmountText, missionTargetImg, scorePanel, scoreText, dialogContain, dialogIcon,
           dialogText, gameContain, backBtn, timeText, normalTextMaterial, alertTextMaterial, alertBg, currentTargetImg,
           currentAmountText, pauseToggle, resumeBtn, eggModule, eggRoot, sensor, startEffect, endEffect, alertEffect, outputRoot,
           outputModule, result, rewardTipBlock, pointText, pointSlider, rewards, rewardTipBtns, nextRewardPointText,
           getNextRewardEffect)

public:
    static constexpr const char* AssetName = "ui_chicken_burn";
    static constexpr int QUEST_ID = 640;

    void Open(Action<> closed = {}) override;
    void GetBackButtonClick() override {}  // the key presses the visible back button instead
    bool IsInGame() const { return gameContain->IsActive(); }

protected:
    void Awake() override;
    void OnDisable() override;

private:
    static constexpr int dialogUnit = 50;  // the width of a score band
    static constexpr int diedScore = -5;
    static constexpr int chestCount = 5;
    static constexpr float g = 9.8f;

    // The class view.
    void BindControls();
    Shared<ChickenBurnData> chickenBurnData() const;
    void UpdateToggleCheck(int id);
    void SetData();
    void SetUI();
    void Refresh();
    void SetDialog(bool played);
    std::size_t ScoreBand() const;
    void ShowGameUI();
    void ShowDefaultUI();
    void ShowFace(bool isGame);

    // A play.
    void OnStartBtnClicked();
    void OnStartGame();
    void SetGameLock(bool isLock);
    void InitEggs();
    void InitTime();
    void PlayStartEffect(Action<> onCompleted);
    void StartGame();
    void SetupTimer();
    void OnTimerUpdate();
    void UpdateTimeText(double seconds);
    void ShowAlertEffect();
    void UpdateGravity();
    void UpdateAmountText();
    void OnChickenBorn(EggController& egg);
    void OnChickenDied(EggController& egg);
    void PopupOutput(const EggController& egg, int amount);
    void PauseGame();
    void ResumeGame();
    void OnBackBtnClicked();
    void Abandon();

    // The result.
    void StopGame();
    int SecondsLeft() const;
    void OnGameFinished();
    void RequestGameResult(Action<Amounts> onSuccess);
    void Celebrate(Amounts items);
    void PlayEndEffect(Action<> onCompleted);
    void StartGetReward(const Amounts& items, Action<> onComplete);
    void OnBackToDefault();

    // The points bar.
    static int GetRewardPoint(int id);
    void SetPoints(int to);
    void UpdateRewardId();
    void InitSlider();
    void OnSliderValueChanged();
    void StartGetPoints(Action<> onComplete);
    void CountPoints(int to);
    float TickSpacing() const;
    void OnRewardTipBtnClicked(NorvaneButton& button);

    Ref<Object> defaultContain, startBtnContain, missionPanel, scorePanel, dialogContain;
    Ref<NorvaneButton> closeBtn, infoBtn, startBtn;
    Ref<NorvaneToggleGroup> classToggleGroup;
    std::vector<Ref<Object>> classFinishObjs;
    Ref<RectTransform> defaultTop, defaultBottom;
    Ref<NorvaneText> missionAmountText, scoreText, dialogText;
    Ref<Image> missionTargetImg, dialogIcon;

    Ref<Object> gameContain, alertBg;
    Ref<NorvaneButton> backBtn, resumeBtn;
    Ref<NorvaneText> timeText, currentAmountText;
    MaterialPtr normalTextMaterial, alertTextMaterial;
    Ref<Image> currentTargetImg, alertEffect;
    Ref<NorvaneToggle> pauseToggle;
    Ref<EggController> eggModule;
    Ref<RectTransform> eggRoot, outputRoot;
    Ref<MouseSensor> sensor;
    Ref<CanvasGroup> startEffect, endEffect;
    Ref<ChickenBurnOutputPopup> outputModule;
    Ref<ChickenBurnResult> result;

    Ref<Object> rewardTipBlock;  // covers the chests during a play
    Ref<NorvaneText> pointText, nextRewardPointText;
    Ref<NorvaneSlider> pointSlider;
    std::vector<Ref<NorvaneToggle>> rewards;
    std::vector<Ref<NorvaneButton>> rewardTipBtns;
    Ref<ParticleSystem> getNextRewardEffect;

    int initAmount = 15;  // the goal, and the number of eggs of each color
    int timeLimit = 30, scoreRate = 10, pointMax = 0;
    std::vector<Shared<const DialogData>> dialogDataList;  // by score band
    int points = 0;
    int nowRewardId = -1;  // the highest chest reached
    float nextTick = 0;    // the count-up plays a sound at these points
    int classId = 1, score = 0;
    EEggType targetType{};
    bool isPlaying = false, isGoal = false;
    Shared<AppTimer> timer;
    std::vector<Ref<EggController>> targetChickens, diedChickens;
    PlaceablePool<ChickenBurnOutputPopup> outputPopupPool;
    Tween showGameUISeq, timeAlertSeq, alertEffectSeq;
    ScopedSwitch inputOff, pause;
};

}  // namespace game
