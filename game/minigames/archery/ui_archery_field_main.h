// The screen of the archery scene. It runs each stage's banner and timer, turns the shoot button into events for
// ArcheryFieldManager, keeps the stage records, sends the result, and returns to the lobby.
#pragma once
#include "game/battle/forward.h"
#include "game/minigames/archery/archery_field_scene.h"
#include "runtime/motion/particles.h"

namespace game {

class UIArcheryFieldMain : public UICanvasBase {
    COMPONENT(UIArcheryFieldMain, UICanvasBase)
    FIELDS(closeBtn, pauseToggle, timerPanel, stageFrameToggle, stageText, stageDeco, mainObj, shootBtn, aimImage,
           readyCountdownText, diamondAmountText, totalArrowText, leftArrowText, inGamelayoutTrans, targetBgImageRef,
           openingBubbleImage, openingBubbleText, gameStartBgEffect, gameStartCanvasGroup, gameStartText, pausePanel,
           pauseHintObj, continueBtn, pauseCountdownText, resultObj, resultBubbleImage, resultBubbleText, winHintObj, loseHintObj,
           resultCheckBtn, resultDiamondAmountText, resultLayoutTrans)

public:
    static constexpr const char* AssetName = "ui_archery_field_main";

    // Prepares one stage. archeryIndex is the id of its BowGame row.
    void Init(const ArcheryFieldSceneArguments& sceneArgs, int questIndex, int archeryIndex, int inputGameIndex,
              int inputStageIndex);
    void Open(Action<> closed = {}) override;  // the scene stays visible
    void Close() override;                     // also leaves the scene
    void GetBackButtonClick() override;

    void UpdateGameInfo(const BowStageData& stageData, bool setStageInfo);
    void PlayGameStartEffect(int timeLimit);
    void CloseBattleStartEffect(int timeLimit);
    void ProccessGameResult(int archeryIndex, bool isWin, int timeSpend, bool showResultPanel);  // i.e. process
    void RequestArcheryFieldResult(bool isWin, Action<> onCompleted);
    int GetDiamondResult();  // also shows it
    void OnClickShootBtn();
    void OnClickPauseToggle(NorvaneToggle& toggle);
    void OnClickContinueBtn();
    void OnClickCloseBtn();

protected:
    void Awake() override;
    void OnDisable() override;

private:
    static constexpr int stageCount = 3;

    void OnOpeningEnd();
    void OnShootResult(const EventArguments& arguments);
    void OnTimeOut();
    void ShowResult(const BowGameData& stage, bool isWin);
    int Diamonds() const;
    int ElapsedSeconds() const;
    void ClearMainTimer();
    void EndPause();
    void Leave();

    Ref<NorvaneButton> closeBtn, shootBtn;
    Ref<NorvaneToggle> pauseToggle;
    Ref<UIBattleTimerPanel> timerPanel;
    std::vector<Ref<NorvaneToggle>> stageFrameToggle, stageDeco;  // the stage markers, and the lines between them
    std::vector<Ref<NorvaneText>> stageText;
    Ref<Object> mainObj;
    Ref<Image> aimImage, targetBgImageRef;
    Ref<NorvaneText> readyCountdownText, diamondAmountText, totalArrowText, leftArrowText;
    Ref<RectTransform> inGamelayoutTrans;

    Ref<Image> openingBubbleImage;
    Ref<NorvaneText> openingBubbleText, gameStartText;
    Ref<ParticleSystem> gameStartBgEffect;
    Ref<CanvasGroup> gameStartCanvasGroup;

    Ref<Object> pausePanel, pauseHintObj;
    Ref<NorvaneButton> continueBtn;
    Ref<NorvaneText> pauseCountdownText;

    Ref<Object> resultObj, winHintObj, loseHintObj;
    Ref<Image> resultBubbleImage;
    Ref<NorvaneText> resultBubbleText, resultDiamondAmountText;
    Ref<NorvaneButton> resultCheckBtn;
    std::vector<Ref<RectTransform>> resultLayoutTrans;

    int rewardParam = 0;                       // diamonds for each target, and for each second left in a cleared stage
    OrderedMap<int, BowStageData> recordData;  // this play's records, by row id
    Shared<BowData> archeryGameData;           // the player's stored records of the game and of the stage
    BowStageData curStageData;
    int arrowUseAmount = 0, targetHitAmount = 0;
    int curQuestIndex = 0, curGameIndex = 0, curStageIndex = 0, curArcheryFieldIndex = 0;
    SceneArguments prevSceneArgs;
    Shared<AppTimer> mainTimer, recoverTimer;
    ScopedSwitch pauseFreeze, questionFreeze;
    bool isSendingResult = false, isLeaving = false;
};

}  // namespace game
