/*
 * Provides the operations that unit states are built from: steering the navigation agent, choosing
 * and sharing targets, and leaving the state on a command, a taunt or a lost target. Targets flow
 * through the squad: the captain searches or takes the attack command and hands the result on,
 * while a member without a target of its own copies the captain's. Transfers happen inside these
 * operations, and most Try operations report them by comparing the unit's current state with this
 * one. Request flags on the unit are one-shot: the check that reads them also clears them.
 */
#include "game/battle/states/battle_state_base.h"

#include "game/battle/buffs/buff_controller.h"
#include "game/battle/camps/battle_unit_service.h"
#include "game/battle/field/battle_field_manager.h"
#include "game/battle/flow/battle_info.h"
#include "game/battle/units/battle_squad.h"
#include "game/battle/units/model/battle_unit_animator_controller.h"
#include "runtime/navigation/nav_agent.h"

namespace game {

// Both camps are looked up once and then kept, so a later change of side does not alter them.
// SearchedCamp tests IsRebellion at each search instead.
BattleStateBase::BattleStateBase(BattleUnitBase& battleUnit)
    : battleUnit(battleUnit),
      enemyCamp(Game::BattleUnitManager->GetEnemyCamp(battleUnit.campInfo, battleUnit.IsRebellion()).get()),
      friendCamp(Game::BattleUnitManager->GetFriendCamp(battleUnit.campInfo, battleUnit.IsRebellion()).get()) {}

bool BattleStateBase::IsBattleRunning() { return Game::BattleInfo->BattleStatus() == EBattleStatus::Start; }

// The new error carries the state, the unit's name and the first error's text, but not its type,
// and it leaves the caller's update.
void BattleStateBase::RethrowAsLogicError(const char* stateName, const std::exception& error) const {
    throw std::runtime_error(Format("[{0}] AI 邏輯錯誤: {1}\n{2}", stateName, battleUnit.Name(), error.what()));  // AI error
}

// The motion is recorded even when there is no animator, because states compare currentAnimation
// to avoid starting the same motion in every frame.
void BattleStateBase::PlayAnimatorMotion(EAnimatorMotion key, EStatusCondition conditionType) {
    if (battleUnit.AnimatorController) battleUnit.AnimatorController->PlayAnimatorMotion(key, conditionType);
    currentAnimation = key;
}

bool BattleStateBase::CheckAnimatorMotion(EAnimatorMotion key) const {
    return battleUnit.AnimatorController && battleUnit.AnimatorController->CheckAnimatorMotion(key);
}

bool BattleStateBase::IsRooted() const { return battleUnit.BuffControllerSystem->IsCommandActive(CommandContentType::Root); }

// Enabling is ignored while the unit is rooted, so an earlier stop stays in force. Disabling
// clears the velocity first, which stops the unit from sliding on. isForceStopped changes only
// together with a working agent.
void BattleStateBase::EnableMovementAbility(bool enable) {
    if (enable && IsRooted()) return;
    auto& agent = *battleUnit.NavMeshAgent;
    if (!enable) agent.velocity = {};
    if (agent.IsWorking()) isForceStopped = agent.isStopped = !enable;
}

void BattleStateBase::UpdateNavigationDestination(Vector3 destination) {
    // A held unit is sent to its own position, so states may call this in every frame without
    // testing for a root themselves.
    bool isHeld = IsRooted() && battleUnit.BuffControllerSystem->Any(&BuffBase::IsValid);
    battleUnit.NavMeshAgent->SetDestination(isHeld ? battleUnit.Position() : destination);
    battleUnit.UpdateBattleUnitRotation(battleUnit.NavMeshAgent->velocity);
}

void BattleStateBase::FaceCamera() { battleUnit.GetTransform().SetRotation({0, 1, 0, 0}); }

// Starts from an infinite best distance, so the first point is accepted. On a tie the earlier
// point stays: distances 5, 3, 3 give the second point. With no active points the result is the
// unit's own position.
Vector3 BattleStateBase::GetNearestSummonPosition() const {
    Vector3 position = battleUnit.Position(), nearest = position;
    float best = std::numeric_limits<float>::infinity();
    for (auto& point : Game::BattleFieldManager->TileController()->GetPlayerActiveSummonPoints()) {
        Vector3 candidate = point->GetTransform().Position();
        if (Distance(position, candidate) >= best) continue;
        best = Distance(position, candidate);
        nearest = candidate;
    }
    return nearest;
}

std::optional<Vector3> BattleStateBase::FindReachablePoint(Vector3 goal, float maxDistance, float maxPathLength) const {
    constexpr float buildingClearance = 3.5f;
    auto point = NavField::Sample(goal, maxDistance);
    if (!point) return std::nullopt;
    // The clearance is inclusive: a point exactly 3.5 from a building is refused. Empty entries in
    // the building list are skipped.
    for (auto& building : friendCamp->Buildings())
        if (building && Distance(building->Position(), *point) <= buildingClearance) return std::nullopt;
    auto length = battleUnit.GetPathLength(*point);
    // The limit is exclusive: with maxPathLength 2, a path of length 2 is refused, as is a point
    // without a path.
    return length && *length < maxPathLength ? point : std::nullopt;
}

bool BattleStateBase::CheckTaunt() {
    if (!battleUnit.IsTaunted()) return false;
    auto& buffs = *battleUnit.BuffControllerSystem;
    // Searching from the back ends the taunt that was listed last. Other taunting buffs stay in
    // the list.
    auto last = std::find_if(buffs.BuffList().rbegin(), buffs.BuffList().rend(), [](auto& buff) { return buff->IsTaunted; });
    buffs.RemoveBuff((*last)->BuffUid);
    bool playerAttacks = Game::BattleInfo->QuestData()->BattleMode == EBattleMode::Offense;
    // The comparison is true for the attacking side. In Offense a player unit gives true == true
    // and chases, and an enemy unit gives false == true and returns to Default. In other modes the
    // roles swap.
    battleUnit.TransferState(battleUnit.campInfo.isPlayerCamp == playerAttacks ? EBattleState::Chase : EBattleState::Default);
    return true;
}

bool BattleStateBase::TryProcessCancelTarget() {
    // Only the captain reacts, since CancelState drops the target of the whole squad.
    if (battleUnit.IsCanelTarget && battleUnit.IsCaptain()) battleUnit.TransferState(EBattleState::Cancel);
    return IsStateExit();
}

bool BattleStateBase::IsSwitchAttackCommandTarget() const {
    // The second test makes a command that is already being followed count as nothing new, so the
    // target is not set again in every frame.
    return IsInBattle(battleUnit.AttackCommandTarget) && battleUnit.AttackCommandTarget != battleUnit.AttackTarget;
}

void BattleStateBase::ProcessAttackCommand() {
    if (IsSwitchAttackCommandTarget()) battleUnit.SetAttackTarget(battleUnit.AttackCommandTarget, false);
}

bool BattleStateBase::TryProcessCaptainAttackCommand() {
    if (battleUnit.IsCaptain() && IsSwitchAttackCommandTarget())
        battleUnit.BattleSquad()->SetAttackTarget(battleUnit.AttackCommandTarget, EBattleState::Chase, false);
    return IsStateExit();
}

// The captain's find moves the squad to Chase. Other members do no search of their own: they take
// over the captain's current target, and stay in this state while the captain has none.
bool BattleStateBase::TryProcessCaptainSearchAttackTarget(float range) {
    auto& squad = *battleUnit.BattleSquad();
    if (battleUnit.IsCaptain()) {
        if (auto target = SearchedCamp().TrySearchAttackTarget(battleUnit, range))
            squad.SetAttackTarget(target, EBattleState::Chase, false);
    } else if (squad.Captain()->AttackTarget) {
        battleUnit.SetAttackTarget(squad.Captain()->AttackTarget, false);
        battleUnit.TransferState(EBattleState::Chase);
    }
    return IsStateExit();
}

// When nothing is found, the old target is kept.
bool BattleStateBase::TrySearchAttackTarget(float range) {
    auto target = SearchedCamp().TrySearchAttackTarget(battleUnit, range);
    if (target) battleUnit.SetAttackTarget(target, false);
    return bool(target);
}

bool BattleStateBase::ShouldSearchEnemyAgain() {
    // The flag is cleared before the command target is looked at. A request made while a commanded
    // target is still in battle is therefore dropped, not postponed.
    return std::exchange(battleUnit.ReSearchEnemyFlag, false) && !IsInBattle(battleUnit.AttackCommandTarget);
}

void BattleStateBase::ProcessSearchEnemyAgain() {
    if (ShouldSearchEnemyAgain()) TrySearchAttackTarget(battleUnit.SearchRange());
}

// A captain sends the squad back to Default, where the search starts again. Another member goes to
// Idle, which does no work per frame, and waits to be moved on. A member whose rebellion has just
// ended goes to Default instead, so that it looks for a target by itself.
bool BattleStateBase::TryProcessTargetDead() {
    if (IsTargetDead()) {
        battleUnit.ClearAttackTarget();
        if (battleUnit.IsCaptain()) battleUnit.BattleSquad()->TransferDefaultState();
        else if (std::exchange(battleUnit.JustClearRebellion, false)) battleUnit.TransferState(EBattleState::Default);
        else battleUnit.TransferState(EBattleState::Idle);
    }
    return IsStateExit();
}

bool BattleStateBase::TryProcessInvokeSkill() {
    if (battleUnit.CanInvokeSkill() && !battleUnit.IsInState(EBattleState::Walk)) battleUnit.TransferState(EBattleState::Skill);
    return IsStateExit();
}

bool BattleStateBase::CanFallback() {
    auto job = battleUnit.UnitData()->Job;
    // The exchange stands first so that the request is used up for every job, even for tanks and
    // melee units, which do not fall back.
    return std::exchange(battleUnit.FallbackFlag, false) && job != EJob::Tank && job != EJob::Melee &&
           battleUnit.HasRoomToFallBack();
}

void UpdatingBattleState::StartUpdates() { Game::UpdateManager().AddUpdateHandler(this, CacheMethod::CacheUntilSceneExit); }

void UpdatingBattleState::StopUpdates() { Game::UpdateManager().RemoveUpdateHandler(this); }

}  // namespace game
