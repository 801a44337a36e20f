#include "game/battle/units/battle_unit_base.h"

#include "game/battle/buffs/buff_controller.h"
#include "game/battle/flow/battle_info.h"
#include "game/battle/flow/battle_ui_manager.h"
#include "game/battle/skills/skill_controller.h"
#include "game/battle/states/battle_state_base.h"
#include "game/battle/units/battle_squad.h"
#include "game/battle/units/joystick.h"
#include "game/battle/units/model/battle_unit_animator_controller.h"
#include "game/battle/units/model/battle_unit_appearance.h"
#include "game/tables/tokens.h"
#include "runtime/navigation/nav_agent.h"
#include "runtime/physics/collider.h"

namespace game {

REGISTER(BattleUnitBase)

namespace {

constexpr float noTargetDistance = 10'000'000;
constexpr float healingRange = 100;

bool HealsFriends(const SkillData& skill) {
    using enum ESkillTargetMethod;
    auto method = skill.SkillTargetMethod;
    bool friendly = method == Self || method == LowestHPPercentFriend || method == RandomFriend || method == FriendInRange ||
                    method == RandomMultiFriend;
    return friendly && skill.HealMultiplier > 0;
}

// A dash's longest path, if its row gives one as an integer.
std::optional<int> DashRange(const SkillData& skill) {
    if (skill.SkillStyle != ESkillStyle::Dash || skill.SkillArguments.size() < 3) return std::nullopt;
    return TryParseInteger(skill.SkillArguments[2]);
}

}  // namespace

BattleUnitBase::BattleUnitBase() = default;
BattleUnitBase::~BattleUnitBase() = default;

void BattleUnitBase::GeneratePrefab(Shared<game::BattleSquad> squad, Shared<BattleUnitStats> stats,
                                    const SummonSetting& summonSetting, int skin) {
    battleSquad = std::move(squad);
    campInfo = battleSquad->CampInfo();
    CampLayer = campInfo.campLayer;
    isSummonedUnit = summonSetting.IsSummonedUnit;
    summonerUnit = summonSetting.SummonerUnit;
    CanMove = summonSetting.CanMove;
    skinIndex = skin;
    summonedPosition = Position();
    UnitStats = std::move(stats);
    HpInfo().OnHpExhausted += {this, &BattleUnitBase::OnHpExhausted};
    HpInfo().OnHpChanged += {this, &BattleUnitBase::OnHpChanged};

    BuildModel();
    BuildSensorAndAgent();
    LinkToSummoner(summonSetting);
    AnimatorController = GetObject().GetInChildren<BattleUnitAnimatorController>();
    UpdateMotionSpeed(FinalStats());
    FinalStats().OnStateUpdated += {this, &BattleUnitBase::UpdateMotionSpeed};
    appearance = Model->Get<BattleUnitAppearance>();
    if (appearance) appearance->Init();
    if (appearance && UnitData()->IsHero()) appearance->UseHeroBattleSetting();
    SetLayer(CampLayer, true);

    if (Game::BattleInfo) {
        BuffControllerSystem = &GetObject().AddComponent<BuffController>();
        BuffControllerSystem->Init(*this);
    }
    if (Game::BattleInfo->QuestType() == EQuestType::ARPG && UnitData()->IsHero())
        if (auto* joystick = Game::BattleUI->Joystick()) GetObject().AddComponent<MovePlayers>().InitUnit(this, joystick);
    Init();
}

void BattleUnitBase::BuildSensorAndAgent() {
    ColliderSensor = &GetObject().AddComponent<SphereCollider>();
    NavMeshAgent = &GetObject().AddComponent<NavAgent>();
    ResizeBody(*UnitData());
    NavMeshAgent->updateRotation = false;
    // For the figure, whatever the size of the sensor. A hero pushes its soldiers away, but not from their posts.
    constexpr float soldierDistance = 1, soldierClearance = 0.8f, heroClearance = soldierDistance + postRadius - soldierClearance;
    NavMeshAgent->clearance = UnitData()->IsHero() ? heroClearance : soldierClearance;
    // The tutorial's low view hides units that are close behind each other.
    if (Game::BattleInfo->IsTutorialStage()) NavMeshAgent->clearance *= 1.6f;
    NavMeshAgent->avoidancePriority = 10;
    NavMeshAgent->group = int(campInfo.campType);
    NavMeshAgent->obstacleAvoidance = 0;
    UpdateAgentSpeed(FinalStats());
    FinalStats().OnStateUpdated += {this, &BattleUnitBase::UpdateAgentSpeed};
    DeadHandler += {this, &BattleUnitBase::DisableAgent};
}

void BattleUnitBase::ResizeBody(const BattleUnitData& unitData) {
    ColliderSensor->radius = GetRadius(unitData);
    ColliderSensor->isTrigger = true;
    NavMeshAgent->height = ColliderSensor->Bounds().size.y;
    NavMeshAgent->radius = ColliderSensor->radius;
}

void BattleUnitBase::UpdateAgentSpeed(const game::FinalStats& stats) {
    if (NavMeshAgent) NavMeshAgent->speed = CanMove ? stats.MoveSpeedDuration : 0;
}

void BattleUnitBase::DisableAgent() { NavMeshAgent->SetEnabled(false); }

void BattleUnitBase::LinkToSummoner(const SummonSetting& summonSetting) {
    if (summonerUnit) summonerUnit->DeadHandler += {this, &BattleUnitBase::Kill};
    if (float rate = summonSetting.FeedbackHpRate; summonerUnit && rate > 0) {
        auto onDead = [this, rate] {
            if (summonerUnit) summonerUnit->ApplyHpChange(false, HpInfo().HpMax * rate, summonerUnit);
        };
        DeadHandler += {this, onDead};
    }
    if (summonSetting.MaxLivingTime > 0)
        StartRoutine(this, "life time", IfRunning::Replace, StopWhen::Destroyed, ExpireAfter(summonSetting.MaxLivingTime));
}

Routine BattleUnitBase::ExpireAfter(float seconds) {
    co_await Seconds(seconds);
    InstantDelete(false);
}

float BattleUnitBase::GetRadius(const BattleUnitData& unitData) {
    return IsUnitType(unitData, EBattleUnitType::Building) ? 2.5f : GetRadius(unitData.BodySize);
}

float BattleUnitBase::GetRadius(EBodySize bodySize) {
    switch (bodySize) {
        case EBodySize::Small: return 0.5f;
        case EBodySize::Medium: return 1;
        case EBodySize::Large: return 1.5f;
        case EBodySize::Gigantic: return 6;
    }
    throw std::runtime_error(Format("未定義的體型: {0}", bodySize));  // unknown body size
}

void BattleUnitBase::Init() {
    guardRange = Game::GetParameterTableValue(campInfo.isPlayerCamp ? "ACTIVE_GUARD_RANGE" : "GUARD_RANGE");
    searchRange = Game::GetParameterTableValue(campInfo.isPlayerCamp ? "PLAYER_ATTACK_RANGE" : "ENEMY_ATTACK_RANGE");
}

void BattleUnitBase::InitSkillController() { SkillController = &GetObject().AddComponent<game::SkillController>(); }

rt::Animator* BattleUnitBase::Animator() const { return AnimatorController ? AnimatorController->Animator() : nullptr; }
float BattleUnitBase::ColliderRadius() const { return ColliderSensor->radius; }
bool BattleUnitBase::IsTargetable() const { return ColliderSensor && ColliderSensor->isTrigger; }

void BattleUnitBase::AddBattleState(std::unique_ptr<BattleStateBase> state) {
    auto& slot = stateMap.at(std::size_t(state->StateId()));
    if (slot) LogError(Format("已存在相同的狀態: {0}", state->StateId()));  // the unit has this state already
    else slot = std::move(state);
}

bool BattleUnitBase::IsInState(EBattleState key) const {
    return CurrentState && CurrentState == stateMap.at(std::size_t(key)).get();
}

void BattleUnitBase::TransferState(EBattleState key, bool isPolymorphRecovered) {
    if (!IsActive() || ExcludeBattle) return;
    if (!HasBattleState(key)) throw std::logic_error(Format("{0} 狀態不存在: {1}", Name(), key));  // has no such state
    if (IsPolymorphUnActable() && !isPolymorphRecovered) return;
    // A stunned unit does not act again before the stun ends, even if a taunt or its own camouflage ends earlier.
    if (condition != EStatusCondition::Default && (key == EBattleState::Default || key == EBattleState::Chase)) return;

    unsigned visit = ++stateVisit;
    LeaveState();
    if (stateVisit != visit) {
        // Exit made a transfer of its own, which wins over anything but death.
        if (key == EBattleState::Dead && !IsInState(key)) TransferState(key, isPolymorphRecovered);
        return;
    }
    CurrentState = stateMap[std::size_t(key)].get();
    isStateEntered = true;
    CurrentState->Enter();
}

void BattleUnitBase::LeaveState() {
    if (std::exchange(isStateEntered, false)) CurrentState->Exit();
}

void BattleUnitBase::SetCondition(EStatusCondition eStatusCondition, bool isRecovered) {
    condition = eStatusCondition;
    TransferState(isRecovered ? EBattleState::Default : EBattleState::Condition);
}

bool BattleUnitBase::SetRebellionState(bool isAdd) {
    rebellionStack = std::max(0, rebellionStack + (isAdd ? 1 : -1));
    return IsRebellion();
}

void BattleUnitBase::SetAttackTarget(UnitRef attackTarget, bool isForcedByTaunt) {
    if (!isForcedByTaunt && IsTaunted()) return;
    if (!attackTarget) {
        AttackTarget = nullptr;
        return;
    }
    if (attackTarget == AttackTarget) return;
    if (IsRebellion() && AttackTarget && attackTarget->CampType() != AttackTarget->CampType()) return;

    Action<BattleUnitBase&> reset(this, &BattleUnitBase::ResetAttackTarget);
    if (AttackTarget) AttackTarget->DeadHandler -= reset;
    attackTarget->DeadHandler -= reset;  // clearing a target keeps the subscription
    attackTarget->DeadHandler += reset;
    AttackTarget = attackTarget;
    // A squad's members share their target, and the player's soldiers go where their hero goes.
    bool follows =
        !isCaptain || (campInfo.isPlayerCamp && !UnitData()->IsHero() && !Game::IsEvEBattle(Game::BattleInfo->QuestType()));
    if (!follows && attackTarget->UnitData()->UnitType != EBattleUnitType::Castle)
        Game::BattleUI->ShowSearchTargetLine(GetObject().Id(), Position(), attackTarget->Position(), campInfo.isPlayerCamp);
}

void BattleUnitBase::ResetAttackTarget(BattleUnitBase& battleUnit) {
    if (AttackTarget.get() == &battleUnit) AttackTarget = nullptr;
}

void BattleUnitBase::ClearAttackTarget() {
    AttackTarget = nullptr;
    if (!IsInBattle(AttackCommandTarget)) AttackCommandTarget = nullptr;
}

void BattleUnitBase::SetAttackCommandTarget(UnitRef target) {
    if (!target || target->IsTargetable()) AttackCommandTarget = std::move(target);
}

float BattleUnitBase::GetAttackTargetDistance() const {
    if (!AttackTarget || !AttackTarget->ColliderSensor) return noTargetDistance;
    Vector3 position = OnGround(Position());
    return Distance(position, OnGround(AttackTarget->ColliderSensor->ClosestPoint(position)));
}

std::optional<float> BattleUnitBase::GetPathLength(Vector3 goal) const {
    static NavPath path;
    if (!NavMeshAgent->CalculatePath(goal, path) || path.status != NavPathStatus::Complete) return std::nullopt;
    return path.Length();
}

float BattleUnitBase::GetNextSkillInvokeRange(bool isFallBack) const {
    auto& next = SkillController->NextInvokeSkillData();
    float extra = BuffControllerSystem->ExtraSkillRange(next.SkillGroup);
    if (isFallBack) return extra + next.InvokeRange;
    if (HealsFriends(next)) return healingRange;
    if (auto range = DashRange(next)) return extra + float(*range);
    return extra + next.InvokeRange;
}

bool BattleUnitBase::CanInvokeSkill() const {
    if (SkillController->NextInvokeSkillData().SkillStyle != ESkillStyle::Dash)
        return GetAttackTargetDistance() <= GetNextSkillInvokeRange(false);
    if (!AttackTarget) return false;
    auto length = GetPathLength(AttackTarget->ColliderSensor->ClosestPoint(Position()));
    return length && *length <= GetNextSkillInvokeRange(false);
}

bool BattleUnitBase::HasRoomToFallBack() const {
    return CanMove && UnitData()->BodySize < EBodySize::Large && GetNextSkillInvokeRange(true) - GetAttackTargetDistance() >= 2;
}

bool BattleUnitBase::CheckCanFallBack() const { return UnitData()->Weapon != EWeapon::Melee && HasRoomToFallBack(); }

bool BattleUnitBase::IsTaunted() const {
    return BuffControllerSystem->Any(&BuffBase::IsTaunted) && (!AttackTarget || AttackTarget->IsTargetable());
}

void BattleUnitBase::LookAt(Vector3 worldPos) {
    if (!IsUnitType(*UnitData(), EBattleUnitType::UnMovable)) UpdateBattleUnitRotation(worldPos - Position());
}

void BattleUnitBase::UpdateBattleUnitRotation(Vector3 direction) {
    Vector3 forward = OnGround(direction).Normalized();
    if (forward != Vector3()) GetTransform().SetRotation(Quaternion::LookRotation(forward));
}

void BattleUnitBase::OnBattleEnd(bool) {
    TransferState(EBattleState::Idle);
    ExcludeBattle = true;
    ExcludeBattleHandler(*this);
    ClearDelegateEvents();
}

void BattleUnitBase::ClearDelegateEvents() {
    ExcludeBattleHandler.Clear();
    DeadHandler.Clear();
    SkillOutputHandler.Clear();
    PolymorphDeadHandler.Clear();
}

void BattleUnitBase::DestroyBattleUnit() {
    StartRoutine(this, "destroy", IfRunning::Refuse, StopWhen::Destroyed, DestroyWhenExcluded());
}

Routine BattleUnitBase::DestroyWhenExcluded() {
    while (!ExcludeBattle) co_await NextFrame();
    GetObject().Destroy();
}

// The states go with the unit, so that no update or callback reaches them afterwards.
void BattleUnitBase::OnDestroy() {
    CurrentState = nullptr;
    isStateEntered = false;
    for (auto& state : stateMap)
        if (state) state->Retire();
}

}  // namespace game
