/*
 * Implements what units do without a target. The searching states share one update pattern: do
 * nothing until the battle runs, let a taunt end the state, obey cancel and attack commands where
 * the state supports them, and then let the squad search. A found target takes the unit to Chase,
 * and the state's Exit ends its updates. The castle's state does not search but watches its HP to
 * show damage.
 */
#include "game/battle/states/default_states.h"

#include "game/battle/camps/battle_camp_base.h"
#include "game/battle/effects/battle_resource_library.h"
#include "game/battle/flow/battle_info.h"

namespace game {

void SearchEnemyState::Enter() {
    StartUpdates();
    PlayAnimatorMotion(EAnimatorMotion::Battle);
    EnableMovementAbility(false);
}

void SearchEnemyState::OnUpdate() {
    Guarded("SearchEnemyState", [this] {
        // The order sets the priority: taunt, cancel, attack command, own search. The chain stops
        // at the first check that has changed the state, because later steps would act for a state
        // the unit has already left.
        if (!IsBattleRunning() || CheckTaunt() || TryProcessCancelTarget() || TryProcessCaptainAttackCommand()) return;
        TryProcessCaptainSearchAttackTarget(battleUnit.SearchRange());
    });
}

void CastleSearchState::Enter() {
    StartUpdates();
    Game::BattleInfo->AddBattleStatusCallback({this, &CastleSearchState::OnStatusUpdate});
    // Applies the current status by hand, so that a unit entering this state in the middle of a
    // battle marches without waiting for the next status change.
    OnStatusUpdate(Game::BattleInfo->BattleStatus());
}

void CastleSearchState::OnStatusUpdate(EBattleStatus newStatus) {
    // Start makes the unit march and Prepare makes it stand. Any other status leaves motion and
    // agent as they are.
    if (newStatus != EBattleStatus::Start && newStatus != EBattleStatus::Prepare) return;
    bool marches = newStatus == EBattleStatus::Start;
    PlayAnimatorMotion(marches ? EAnimatorMotion::Move01 : EAnimatorMotion::Battle);
    EnableMovementAbility(marches);
}

void CastleSearchState::OnUpdate() {
    Guarded("CastleSearchState", [this] {
        if (!IsBattleRunning() || CheckTaunt()) return;
        // The castle may have a spawn delay.
        if (auto& castle = enemyCamp->Castle()) UpdateNavigationDestination(castle->Position());
        // The search comes after the destination is set, because it may move the unit to Chase,
        // and the castle must not replace the destination from then on.
        TryProcessCaptainSearchAttackTarget(battleUnit.SearchRange());
    });
}

// This replaces the inherited Exit, so it has to stop the updates itself. The callback is removed
// with the same object and method it was added with. Otherwise a status change could restart the
// march from a state that has been left.
void CastleSearchState::Exit() {
    EnableMovementAbility(false);
    StopUpdates();
    Game::BattleInfo->RemoveBattleStatusCallback({this, &CastleSearchState::OnStatusUpdate});
}

void GuardState::Enter() {
    battleUnit.ClearAttackTarget();
    PlayAnimatorMotion(EAnimatorMotion::Battle);
    if (battleUnit.campInfo.isPlayerCamp) FaceCamera();
    else battleUnit.LookAt(GetNearestSummonPosition());
    StartUpdates();
}

void GuardState::OnUpdate() {
    Guarded("GuardState", [this] {
        if (IsBattleRunning() && !CheckTaunt()) TryProcessCaptainSearchAttackTarget(battleUnit.GuardRange());
    });
}

void ActiveGuardState::Enter() {
    battleUnit.ClearAttackTarget();
    PlayAnimatorMotion(EAnimatorMotion::Battle);
    FaceCamera();
    StartUpdates();
}

void ActiveGuardState::OnUpdate() {
    Guarded("ActiveGuardState", [this] {
        if (!IsBattleRunning() || CheckTaunt() || TryProcessCancelTarget() || TryProcessCaptainAttackCommand()) return;
        // A true result means the unit has left for another state. Walking back to the post then
        // would overwrite that state's motion and destination.
        if (!TryProcessCaptainSearchAttackTarget(battleUnit.GuardRange())) ReturnToPost();
    });
}

// Motion, agent and facing change only when the unit crosses postRadius. In the first frame away,
// Battle differs from Move01 and the march starts. Later frames only renew the destination, until
// the unit is back within the radius, stops and faces the camera.
void ActiveGuardState::ReturnToPost() {
    bool isAway = Distance(battleUnit.Position(), battleUnit.SummonedPosition()) > BattleUnitBase::postRadius;
    auto motion = isAway ? EAnimatorMotion::Move01 : EAnimatorMotion::Battle;
    if (currentAnimation != motion) {
        PlayAnimatorMotion(motion);
        EnableMovementAbility(isAway);
        if (!isAway) FaceCamera();
    }
    if (isAway) UpdateNavigationDestination(battleUnit.SummonedPosition());
}

void PVPSearchState::Enter() {
    StartUpdates();
    PlayAnimatorMotion(EAnimatorMotion::Battle);
    EnableMovementAbility(false);
    FaceCamera();
}

void PVPSearchState::OnUpdate() {
    Guarded("PVPSearchState", [this] {
        // The range comes from the parameter table, so all units in this state search equally far,
        // whatever their own ranges are.
        if (IsBattleRunning() && !CheckTaunt())
            TryProcessCaptainSearchAttackTarget(Game::GetParameterTableValue("PLAYER_ATTACK_RANGE"));
    });
}

void UnMovableGuardState::Enter() {
    EnableMovementAbility(false);
    PlayAnimatorMotion(EAnimatorMotion::Battle);
    FaceCamera();
    StartUpdates();
}

void UnMovableGuardState::OnUpdate() {
    Guarded("UnMovableGuardState", [this] {
        if (IsBattleRunning() && !CheckTaunt()) TryProcessCaptainSearchAttackTarget(battleUnit.GuardRange());
    });
}

// Exactly half HP already counts as broken. Once the motion is recorded in currentAnimation, later
// frames return early, so the effect is created once and regained HP does not undo the damage.
// Without the motion in the animator nothing is recorded or shown.
void CastleGuardState::OnUpdate() {
    if (battleUnit.HpInfo().HpPercent > 0.5f || currentAnimation == EAnimatorMotion::CastleBroken) return;
    if (!CheckAnimatorMotion(EAnimatorMotion::CastleBroken)) return;
    PlayAnimatorMotion(EAnimatorMotion::CastleBroken);
    auto& effectName = battleUnit.UnitData()->HalfEffect;
    if (effectName.empty()) return;
    brokenEffect = Game::BattleResourceLibrary->GetLoopedVisualEffect(effectName);
    // The effect is placed before it is activated, so that it does not appear elsewhere first.
    brokenEffect->GetTransform().SetPosition(battleUnit.Position() + Vector3(0, 3, -4));
    brokenEffect->GetObject().SetActive(true);
}

void CastleGuardState::Exit() {
    StopUpdates();
    // The reference is emptied as it is read, so a repeated exit recycles nothing. It is empty as
    // well if no effect was created.
    if (auto effect = std::exchange(brokenEffect, {})) effect->Recycle();
}

}  // namespace game
