// The base class of everything that fights or stands on the field. It owns the unit's model, sensor, navigation agent, state
// machine, skill scheduler and buffs. A squad creates the object, adds the component and calls GeneratePrefab.
//
// The implementation is split by subject: battle_unit_base.cpp (construction, states, targets), battle_unit_health.cpp,
// battle_unit_buffs.cpp and battle_unit_model.cpp (polymorph, layers, appearance).
#pragma once
#include <array>
#include <optional>
#include "game/battle/camps/battle_camp_info.h"
#include "game/battle/units/battle_unit_enums.h"
#include "game/battle/units/battle_unit_stats.h"
#include "game/battle/units/summon_setting.h"
#include "game/tables/battle/battle_unit_table.h"
#include "runtime/base/ordered_map.h"
#include "runtime/frame/routine.h"
#include "runtime/motion/tween.h"
#include "runtime/object/object.h"
#include "runtime/object/transform.h"

namespace game {

class BattleUnitBase : public Component {
    COMPONENT(BattleUnitBase, Component)
    FIELDS()

public:
    using UnitRow = Shared<const BattleUnitData>;
    using SkillRow = Shared<SkillData>;

    BattleUnitBase();
    ~BattleUnitBase() override;

    void GeneratePrefab(Shared<game::BattleSquad> squad, Shared<BattleUnitStats> stats, const SummonSetting& summonSetting,
                        int skinIndex);
    virtual bool IsCharacter() const { return true; }
    virtual void OnBattleEnd(bool isVictory);
    void ClearDelegateEvents();
    void DestroyBattleUnit();
    void InitSkillController();

    static constexpr float postRadius = 1;  // a guard this close to its post stays there

    // The sensor radius: fixed for buildings, otherwise by body size. Both throw for an undefined body size.
    static float GetRadius(const BattleUnitData& unitData);
    static float GetRadius(EBodySize bodySize);

    // Views.
    const UnitRow& UnitData() const { return UnitStats->UnitData(); }  // the other form during a positive polymorph
    const UnitRow& TrueUnitData() const { return UnitStats->FinalStats.GetTrueUnitData(); }
    game::FinalStats& FinalStats() const { return UnitStats->FinalStats; }
    HealthPointInfo& HpInfo() const { return UnitStats->HpInfo; }
    const BattleCampInfo& CampInfo() const { return campInfo; }
    EBattleCampType CampType() const { return campInfo.campType; }
    const Shared<game::BattleSquad>& BattleSquad() const { return battleSquad; }
    const Ref<BattleUnitAnchorMap>& AnchorMap() const { return anchorMap; }
    rt::Animator* Animator() const;  // or null
    float ColliderRadius() const;
    bool IsTargetable() const;  // the sensor's trigger flag
    bool IsActive() const { return GetObject().IsActive(); }
    bool IsCaptain() const { return isCaptain; }
    bool IsSummonedUnit() const { return isSummonedUnit; }
    const UnitRef& SummonerUnit() const { return summonerUnit; }
    Vector3 SummonedPosition() const { return summonedPosition; }
    float GuardRange() const { return guardRange; }
    float SearchRange() const { return searchRange; }
    int SkinIndex() const { return skinIndex; }
    EStatusCondition Condition() const { return condition; }
    bool IsRebellion() const { return rebellionStack > 0; }
    bool IsPolymorphUnActable() const { return polymorphIdCache >= 1 && !isPositivePolymorph; }
    bool IsActable() const { return condition == EStatusCondition::Default && !IsPolymorphUnActable(); }
    bool SummonsOnDeath() const { return summonsOnDeath; }  // as of its death
    // A destroyed unit keeps its transform until the end of the frame; after that, every UnitRef is null.
    Vector3 Position() const { return GetTransform().Position(); }
    Quaternion Rotation() const { return GetTransform().Rotation(); }

    // States.
    void AddBattleState(std::unique_ptr<BattleStateBase> state);
    template <class State> void AddState() { AddBattleState(std::make_unique<State>(*this)); }
    bool HasBattleState(EBattleState key) const { return bool(stateMap.at(std::size_t(key))); }
    bool IsInState(EBattleState key) const;
    void TransferState(EBattleState key, bool isPolymorphRecovered = false);
    // Changes with every transfer, so it identifies one visit of a state.
    unsigned StateVisit() const { return stateVisit; }
    void SetCondition(EStatusCondition eStatusCondition, bool isRecovered);
    bool SetRebellionState(bool isAdd);  // returns whether the unit is now rebellious
    void SetCaptain() { isCaptain = true; }

    // Targets and ranges.
    void SetAttackTarget(UnitRef attackTarget, bool isForcedByTaunt);
    void ResetAttackTarget(BattleUnitBase& battleUnit);
    void ClearAttackTarget();
    void SetAttackCommandTarget(UnitRef target);
    float GetAttackTargetDistance() const;
    std::optional<float> GetPathLength(Vector3 goal) const;  // empty if the goal is unreachable
    float GetNextSkillInvokeRange(bool isFallBack) const;
    bool CanInvokeSkill() const;
    bool HasRoomToFallBack() const;  // small and movable, and at least 2 closer to its target than it needs to be
    bool IsTaunted() const;
    void LookAt(Vector3 worldPos);
    void UpdateBattleUnitRotation(Vector3 direction);

    // Hits and HP. A skill calls the first three in this order. Any of the HP changes may run the unit's death inside the call.
    virtual void ApplySkillBuff(UnitRef skillInvoker, const SkillRow& skillData, bool setAsPassive, bool forceRemainDuration);
    void ApplyHPOutputResult(UnitRef skillInvoker, UnitRef skillTarget, const SkillOutputResult& result);
    virtual void ApplySkill(UnitRef skillInvoker, UnitRef skillTarget, const SkillRow& skillData,
                            const SkillOutputResult& result);
    // Direct changes. The sign of the delta is ignored. Only ApplyHpChange enters the damage statistics.
    void HpAdjust(bool isDamageType, float directHpDelta);
    void ApplyHpChange(bool isDamageType, float directHpDelta, UnitRef invoker);
    void Kill();  // HpAdjust by the largest possible damage
    void InstantDelete(bool hideUnit);

    // Buffs.
    void InitBeginningBuff(const BattleUnitData& unitData, const PlayerItemData* playerItemData, const PlayerCardLink* linkData,
                           const BuffRows& buffList, float inheritHp);
    static std::vector<int> GetFormationBuffIds(const std::vector<int>& unitIds);
    void UpdateBuffAndStats();
    void PlayCommandTriggerEffect(const std::string& effectName);

    // The model.
    void GeneratePrefabPolymorph(int assignUnitId, bool isPositive);
    void RecoverPolymorph(bool isDead);
    void SetLayer(EGameLayer gameLayer, bool includeParent);
    virtual void SetCutSceneCameraLayer(bool enable);
    virtual void IgnoreTimeScale(bool enable);
    void UpdateMotionSpeed(const game::FinalStats& finalStats);
    void SkipSuperSkill();
    void SetCutSceneAppearance(bool isCutScene);
    void SetAlphaAppearance(bool isAlpha);
    void SetDissolveAppearance(bool isDissolve, Action<> onFadeEnd, Action<> onEffectEnd);
    void StopParticleEffect();

    Shared<BattleUnitStats> UnitStats;
    BattleCampInfo campInfo;
    EGameLayer CampLayer = EGameLayer::Default;
    BattleStateBase* CurrentState = nullptr;  // null before the first transfer
    UnitRef AttackTarget, AttackCommandTarget;
    bool ExcludeBattle = false;  // dead, or the battle has ended
    bool CanMove = true;
    int KillCount = 0;

    Ref<BuffController> BuffControllerSystem;
    Ref<game::SkillController> SkillController;  // null for buildings
    Ref<NavAgent> NavMeshAgent;
    Ref<SphereCollider> ColliderSensor;
    Ref<BattleUnitAnimatorController> AnimatorController;
    Ref<game::CutSceneCamera> CutSceneCamera;  // heroes only
    Ref<Object> Model, PolymorphModel;
    Ref<Transform> SkillApplyPoint;

    // Requests that the states consume.
    bool ReSearchEnemyFlag = false, FallbackFlag = false, IsCanelTarget = false, JustClearRebellion = false;  // i.e. cancel
    bool HideDeadEffect = false;
    Vector3 WalkDirection;
    bool IsControlledByJoyStick = false;

    // These four are cleared at death and at the end of the battle.
    Event<BattleUnitBase&> ExcludeBattleHandler, DeadHandler;
    Event<const SkillOutputResult&> SkillOutputHandler;
    Event<bool> PolymorphDeadHandler;

    Event<> OnCutSceneSkillCompleted, OnHeroUnitSummoned, OnAdvanceSkillLaunched;
    Event<bool> OnUltSkillLaunched;    // whether the unit is the player's
    Event<int> OnAssignSkillLaunched;  // the skill id

protected:
    virtual void Init();
    virtual void OnHpExhausted(HealthPointInfo& hpInfo);
    void OnDestroy() override;

    BattleStateBase* GetBattleState(EBattleState key) const { return stateMap.at(std::size_t(key)).get(); }

private:
    void BuildModel();
    void BuildSensorAndAgent();
    void LinkToSummoner(const SummonSetting& summonSetting);
    void UpdateAgentSpeed(const game::FinalStats& stats);
    void DisableAgent();
    void ResizeBody(const BattleUnitData& unitData);
    void UseAnchorsOf(const Object& model);
    void ShowOwnModel(bool show);
    void DestroyPolymorphModel();
    void LeaveState();
    Routine ExpireAfter(float seconds);
    Routine DestroyWhenExcluded();

    void OnHpChanged(HealthPointInfo& info);
    void OnBeKilled();
    void OnKill(UnitRef skillInvoker, UnitRef skillTarget, const SkillRow& skillData);
    bool ApplyDirectChange(const SkillOutputResult& result);
    void SendHitTriggers(UnitRef skillInvoker, UnitRef skillTarget, const SkillRow& skillData, const SkillOutputResult& result);
    void ChaseAttacker(UnitRef skillInvoker);
    void ShakeAwayFrom(Vector3 source);
    void RefreshHpWhenTimeRuns();
    Routine WaitAndRefreshHp();

    void AddEquipmentBuffs(const PlayerItemData& item);
    void AddPassiveAndBondBuffs(const BattleUnitData& unitData, const PlayerCardLink* linkData);
    void AddFormationBuffs();
    void AddModeBuffs();
    void AddStartBuff(int buffId);
    void RemoveEndedConditionEffects();
    void AttachConditionEffects();
    void ShowLatestConditionEffects();

    std::array<std::unique_ptr<BattleStateBase>, std::size_t(EBattleState::Walk) + 1> stateMap;
    unsigned stateVisit = 0;
    bool isStateEntered = false;  // false from the start of a state's Exit until the next Enter
    EStatusCondition condition = EStatusCondition::Default;
    int rebellionStack = 0;

    Shared<game::BattleSquad> battleSquad;
    bool isCaptain = false, isSummonedUnit = false;
    UnitRef summonerUnit;
    Vector3 summonedPosition;
    float guardRange = 0, searchRange = 0;
    int skinIndex = 0;

    UnitRef lastHitInvoker, lastHitTarget;  // reported by OnBeKilled
    bool isSendingOnDamaged = false, summonsOnDeath = false;
    Tween hitBackTween;

    Ref<BattleUnitAnchorMap> anchorMap;
    Ref<BattleUnitVfx> vfx;
    Ref<BattleUnitAppearance> appearance;
    std::vector<Ref<SkinnedMeshRenderer>> meshRenderers;
    int polymorphIdCache = 0;
    bool isPositivePolymorph = true;

    OrderedMap<int, Ref<LoopedVisualEffect>> conditionEffectDic;  // by buff uid
    int latestTopEffectUid = -1, latestBodyEffectUid = -1;
    OrderedMap<std::string, Ref<OneShotVisualEffect>> commandEffectDic;

public:
    // Unused interface (docs/architecture.md)
    bool CheckCanFallBack() const;
};

// Whether the row's unit type has any bit of the mask.
inline bool IsUnitType(const BattleUnitData& unit, EBattleUnitType mask) { return int(unit.UnitType) & int(mask); }

// The radius around a target within which the player's units obey a command to attack it.
inline float AttackCommandRange(const BattleUnitData& target) {
    bool isBuilding = IsUnitType(target, EBattleUnitType::Building);
    return Game::GetParameterTableValue(isBuilding ? "BATTLE_COMMAND_BUILDING_RANGE" : "BATTLE_COMMAND_RANGE");
}

inline Vector3 OnGround(Vector3 point) { return {point.x, 0, point.z}; }

// Whether the unit exists and still takes part in the battle.
inline bool IsInBattle(const UnitRef& unit) { return unit && !unit->ExcludeBattle; }

}  // namespace game
