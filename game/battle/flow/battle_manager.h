// The root of the battle scene. It creates the battle's services, loads and prepares the battle, counts down and starts it;
// after the end it reports the result and leads on. The fight itself runs in the unit service.
//
// battle_manager.cpp covers everything up to the start, battle_manager_end.cpp the rest.
#pragma once
#include "game/battle/flow/battle_info.h"

namespace game {

class BattleManager : public NorvaneSceneBase {
    COMPONENT(BattleManager, NorvaneSceneBase)
    FIELDS()

public:
    void OnEnterScene(SceneArguments arguments, Action<> onSceneReady) override;
    void OnExitScene(Action<> onCompleted) override;
    void EndBattle(Shared<BattleResultData> data);  // only the first call counts
    float EndBattleWaitTime(int status) const;

private:
    void AddServices(const BattleSceneArguments& arguments);
    Routine LoadBattle(Shared<BattleSceneArguments> arguments, Action<> onSceneReady);
    Routine PrepareBattle(Action<> onSceneReady);
    void EnableBattleUI();
    Routine BattleStartCountDown();
    void StartBattle();
    void OnApplicationPause(bool isPaused);
    void OnApplicationFocus(bool hasFocus);
    void ShowPausePanel();

    void PlayEnding(bool isVictory);
    Routine SendResultDataToServer();
    void EndTutorialStage();
    void DirectLeaveBattle();
    void ClearDeckThenSendResult(const std::string& deckId);
    void SendResult();
    void ProcessBattleResultResponse(DQuestResult& response);
    void RefreshPrompts(const DQuestResult& response) const;
    void CloseBattleUI();
    void OpenResult();
    void GoToWorldMap() const;

    // The quest's tutorial for that trigger, or null if it has none or the player has completed it.
    Shared<const TutorialData> PendingTutorial(TutorialTriggerType trigger) const;
    // Calls back at once if there is no such dialogue or the player has seen it.
    void PlayDialogueOnce(int dialogueId, Action<> onEnded);

    Ref<BattleInfo> battleInfo;
    Ref<BattleUIManager> battleUIManager;
    Ref<BattleFieldManager> battleFieldManager;
    Ref<IBattleUnitManager> battleUnitManager;
    Ref<BattleResourceLibrary> assetPool;
    Ref<BattleBuffManager> buffManager;
    Ref<SkillManager> skillManager;
    Shared<BattleResultData> battleResultData;
    ScopedSwitch delayNotice;   // while the scene exists
    ScopedSwitch tutorialWait;  // during the camera's opening flight
    bool isUIReady = false, isDialogueEnd = false, isTutorialEnd = false;
};

}  // namespace game
