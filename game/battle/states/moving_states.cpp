/*
 * Implements the states that bring a unit to its target, hold it there, pull it back or let it
 * follow the joystick. The chasing states refresh the target in every frame and leave for Skill
 * once one can be cast. Fallback and Walk compute a reachable point on entry. If there is none,
 * they search for an enemy and leave from within Enter, before any updates have started, and a
 * flag tells Exit that there is nothing to undo.
 */
#include "game/battle/states/moving_states.h"

#include "game/battle/camps/battle_camp_base.h"
#include "game/battle/skills/skill_controller.h"

namespace game {

void ChaseState::Enter() {
    PlayAnimatorMotion(EAnimatorMotion::Move01);
    EnableMovementAbility(true);
    StartUpdates();
}

void ChaseState::OnUpdate() {
    Guarded("ChaseState", [this] {
        if (TryProcessCancelTarget()) return;
        // A commanded target is taken first, and while it is in battle ProcessSearchEnemyAgain
        // does not search, so a hit cannot pull the unit off the command. Both run before the
        // check for a dead target, so a replacement found here keeps the chase going.
        ProcessAttackCommand();
        ProcessSearchEnemyAgain();
        if (TryProcessTargetDead() || TryProcessInvokeSkill()) return;
        if (battleUnit.AttackTarget) UpdateNavigationDestination(battleUnit.AttackTarget->Position());
        else
            // "AI error: no target to chase"
            LogError(Format("[ChaseState] AI 邏輯錯誤 name: {0},nameMsg:{1}, battleUnit.AttackTarget == null", battleUnit.Name(),
                            battleUnit.TrueUnitData()->NameMsg()));
    });
}

void ChaseState::Exit() {
    EnableMovementAbility(false);
    StopUpdates();
}

void UnMovableChaseState::Enter() {
    EnableMovementAbility(false);
    PlayAnimatorMotion(EAnimatorMotion::Battle);
    FaceCamera();
    StartUpdates();
}

void UnMovableChaseState::OnUpdate() {
    Guarded("UnMovableChaseState", [this] {
        if (!IsBattleRunning() || TryProcessCancelTarget()) return;
        ProcessAttackCommand();
        // Unlike in ChaseState, this check precedes the new search, so a pending search request
        // does not save the state when the target is gone.
        if (TryProcessTargetDead()) return;
        ProcessSearchEnemyAgain();
        TryProcessInvokeSkill();
    });
}

FallbackState::FallbackState(BattleUnitBase& battleUnit)
    : UpdatingBattleState(battleUnit),
      searchFriendRange(Game::GetParameterTableValue("FALLBACK_SEARCH_RANGE")),
      searchEnemyRange(Game::GetParameterTableValue("FALLBACK_ATTACK_RANGE")) {}

void FallbackState::Enter() {
    // The flag is stored before anything else, because SearchEnemyAgain can transfer the unit and
    // Exit reads the flag.
    fallbackFlag = TryCalculateFallbackPosition();
    if (!fallbackFlag) {
        SearchEnemyAgain();
        return;
    }
    EnableMovementAbility(true);
    PlayAnimatorMotion(EAnimatorMotion::Move01);
    StartUpdates();
}

void FallbackState::OnUpdate() {
    // Set again in every frame, so that a root applied or ended on the way takes effect.
    UpdateNavigationDestination(fallbackPos);
    // Height is left out, so a slope cannot keep the unit from arriving, and 0.2 is close enough.
    if (OnGround(fallbackPos - battleUnit.Position()).Length() <= 0.2f) SearchEnemyAgain();
}

void FallbackState::Exit() {
    if (!fallbackFlag) return;
    EnableMovementAbility(false);
    StopUpdates();
}

void FallbackState::SearchEnemyAgain() {
    // The old target is cleared first. If the search finds nothing, TryProcessTargetDead then sees
    // no target and picks the next state. If it finds one, the unit is already in Chase.
    battleUnit.ClearAttackTarget();
    if (TrySearchAttackTarget(searchEnemyRange)) battleUnit.TransferState(EBattleState::Chase);
    TryProcessTargetDead();
}

bool FallbackState::TryCalculateFallbackPosition() {
    // The retreat covers just the gap to the shortest skill range: with a minimum of 6 and a
    // target at 4 the unit backs off by 2. A target beyond the minimum gives 0, not a negative
    // distance.
    float distance = std::max(0.f, battleUnit.SkillController->SkillInvokeRangeMin() - battleUnit.GetAttackTargetDistance());
    Vector3 position = battleUnit.Position(), direction;
    // Each avoided unit adds a vector of length 1 pointing away from it, so near and distant units
    // weigh the same. One to the west and one to the south together push the unit north-east.
    auto avoid = [&](const UnitRef& unit) { direction += OnGround(position - unit->Position()).Normalized(); };
    for (auto& enemy : enemyCamp->SearchBattleUnitsWithSphere(position, battleUnit.SearchRange(), false)) {
        auto type = enemy->UnitData()->UnitType;
        // Counting captains alone makes a squad weigh once, however many members it has.
        if (enemy->IsCaptain() && (type == EBattleUnitType::Warrior || type == EBattleUnitType::Hero)) avoid(enemy);
    }
    for (auto& ally : friendCamp->SearchBattleUnitsWithSphere(position, searchFriendRange, false))
        if (IsUnitType(*ally->UnitData(), EBattleUnitType::Building)) avoid(ally);

    // The path may be one longer than the retreat itself. For a distance of 2 it must stay under
    // 3, which rules out long detours around obstacles.
    auto point = FindReachablePoint(position + direction.Normalized() * distance, distance, distance + 1);
    if (point) fallbackPos = *point;
    return point.has_value();
}

void WalkState::Enter() {
    walkFlag = TryCalculateWalkPosition();
    if (!walkFlag) {
        SearchEnemyAgain();
        return;
    }
    EnableMovementAbility(true);
    PlayAnimatorMotion(EAnimatorMotion::Move01);
    StartUpdates();
}

void WalkState::OnUpdate() {
    TryCalculateWalkPosition();
    // The walk ends when the unit stands exactly on the target and the joystick has let go. While
    // the joystick is in control, standing still does not end it.
    if (battleUnit.Position() != targetPos || battleUnit.IsControlledByJoyStick) UpdateNavigationDestination(targetPos);
    else SearchEnemyAgain();
}

void WalkState::Exit() {
    if (!walkFlag) return;
    EnableMovementAbility(false);
    StopUpdates();
}

bool WalkState::TryCalculateWalkPosition() {
    targetPos = battleUnit.Position() + battleUnit.WalkDirection.Normalized();
    // The goal lies one unit ahead, so a path under 2 allows a small detour but not a walk around
    // a wall.
    auto point = FindReachablePoint(targetPos, 99, 2);
    if (!point) return false;
    targetPos = *point;
    UpdateNavigationDestination(targetPos);
    return true;
}

// The unit leaves in either case: to Chase with a target, otherwise to Default.
void WalkState::SearchEnemyAgain() {
    auto target = enemyCamp->TrySearchAttackTarget(battleUnit, battleUnit.SearchRange());
    if (target) battleUnit.SetAttackTarget(target, false);
    battleUnit.TransferState(target ? EBattleState::Chase : EBattleState::Default);
}

}  // namespace game
