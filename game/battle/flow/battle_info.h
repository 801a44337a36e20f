// Battle service that describes the running battle: its arguments, field record and status, and the player's battle settings.
#pragma once
#include "game/battle/battle_service.h"
#include "game/battle/flow/battle_scene_arguments.h"
#include "game/battle/records/battle_field_data.h"

namespace game {

ENUM(EBattleStatus, None = -1, Prepare, Start, Pause, Tutorial, End)
// Event bus keys. OnHPBarResidentVisibleChange carries a bool; the camps raise the others.
ENUM(EBattleInfoEvent, OnHPBarResidentVisibleChange, OnCounterDamageChange, OnQuestConditionFailed, WorldBossMilestoneProgress,
     WorldBossHpUpdate)

class BattleInfo : public BattleService<BattleInfo> {
    COMPONENT(BattleInfo, BattleService<BattleInfo>)
    FIELDS()

public:
    static constexpr std::string_view Name = "IBattleInfo";

    static inline PerSession<Shared<const game::QuestData>> LastQuest;  // outlives the battle

    Routine Init(Shared<BattleSceneArguments> arguments);  // loads the field record
    void CleanUp() override { isTutorialStage = false; }

    const Shared<BattleSceneArguments>& SceneArguments() const { return sceneArguments; }
    const Norvane::SceneArguments& PrevSceneArgs() const { return sceneArguments->PrevSceneArgs; }
    const Shared<const game::QuestData>& QuestData() const { return sceneArguments->QuestData; }
    const Shared<game::SceneData>& SceneData() const { return sceneArguments->SceneData; }
    EQuestType QuestType() const { return QuestData()->QuestType; }
    const game::BattleFieldData& BattleFieldData() const { return fieldRecord->value; }
    bool IsTutorialStage() const { return isTutorialStage; }
    bool IsReview() const { return sceneArguments->IsReview; }
    bool IsFriendBattle() const { return QuestType() == EQuestType::PVP && sceneArguments->PvpType == EPVPType::Friend; }
    bool IsSimulation() const { return sceneArguments->Simulation.has_value(); }

    // Both may be null.
    const Shared<const BattleStartData>& TryGetBattleStartData() const { return sceneArguments->BattleStartData; }
    const Shared<BattleResultData>& TryGetBattleResultData() const { return resultData; }
    void SetBattleResultData(Shared<BattleResultData> data) { resultData = std::move(data); }

    EBattleStatus BattleStatus() const { return battleStatus; }
    void ChangeBattleStatus(EBattleStatus newStatus);
    void AddBattleStatusCallback(Action<EBattleStatus> callback) { OnBattleStatusChanged += std::move(callback); }
    void RemoveBattleStatusCallback(const Action<EBattleStatus>& callback) { OnBattleStatusChanged -= callback; }

    // Settings. Each setter stores the choice, and is ignored while its function is locked.
    int BattleSpeedState() const { return battleSpeedState; }
    void SetBattleSpeedState(int state);  // 3 wraps to 0
    float BattleSpeed() const;            // the time scale of that state
    bool AutoUltimate() const { return autoUltimate; }
    void SetAutoUltimate(bool on);
    bool SkipUltimate() const { return skipUltimate; }
    void SetSkipUltimate(bool on);
    bool HPBarResidentVisible() const { return hPBarResidentVisible; }
    void SetHPBarResidentVisible(bool on);

private:
    void ReadSettings();

    Shared<BattleSceneArguments> sceneArguments;
    Shared<Record<game::BattleFieldData>> fieldRecord;
    Shared<BattleResultData> resultData;
    EBattleStatus battleStatus = EBattleStatus::None;
    Event<EBattleStatus> OnBattleStatusChanged;
    int battleSpeedState = 0;
    bool autoUltimate = false, skipUltimate = false, hPBarResidentVisible = false, isTutorialStage = false;
};

}  // namespace game
