/*
 * Runs a unit's casts, one after another, for as long as its target can be hit. The skill
 * controller reports the end of a cast to OnSkillInvokeCompleted, which either leaves the state or
 * starts the next cast without leaving it. Two flags keep this in order: hasExit makes a late
 * completion do nothing further, and isSkillCompleted tells Exit whether a cast still has to be
 * ended.
 */
#include "game/battle/states/skill_state.h"

#include "game/battle/buffs/buff_controller.h"
#include "game/battle/flow/battle_info.h"
#include "game/battle/skills/skill_controller.h"
#include "game/battle/units/model/battle_unit_animator_controller.h"
#include "runtime/navigation/nav_agent.h"

namespace game {

SkillState::SkillState(BattleUnitBase& battleUnit) : BattleStateBase(battleUnit) {
    // Must come first, since the next line already uses the controller.
    battleUnit.InitSkillController();
    battleUnit.SkillController->Init(battleUnit, {this, &SkillState::OnSkillInvokeCompleted});
}

void SkillState::Enter() {
    // Reset before the cast, so that a completion arriving during the call is not overwritten.
    hasExit = isSkillCompleted = false;
    battleUnit.SkillController->InvokeNextSkill();
    SetAvoidance(4, 0);  // a casting unit is not pushed aside
}

void SkillState::Exit() {
    hasExit = true;  // first, so that the completion starts no new cast
    if (!isSkillCompleted) CompleteCastEarly();
    SetAvoidance(0, 10);
    auto animator = battleUnit.AnimatorController;
    // After the battle's end or the unit's death the animator is left alone, so that the
    // interruption does not disturb the motion playing then.
    if (!animator || Game::BattleInfo->BattleStatus() == EBattleStatus::End || battleUnit.FinalStats().Hp <= 0) return;
    animator->InvokeCompleteSkill();
    if (animator) animator->SkillInterrupted();
}

void SkillState::SetAvoidance(int quality, int priority) {
    if (IsUnitType(*battleUnit.UnitData(), EBattleUnitType::UnMovable)) return;
    battleUnit.NavMeshAgent->obstacleAvoidance = quality;
    battleUnit.NavMeshAgent->avoidancePriority = priority;
}

void SkillState::CompleteCastEarly() {
    // Set before the animator is called, so the cast already counts as ended if the completion
    // leads to an exit.
    isSkillCompleted = true;
    auto animator = battleUnit.AnimatorController;
    if (animator) animator->InvokeCompleteSkill();
    if (animator) animator->SetInterrupt();
}

void SkillState::ForceInvokeSuperSkill(Action<> onCutSceneStart, Action<> onCutSceneEnd) {
    // With hasExit set, the completion of the running cast returns without choosing a new state.
    // CompleteCastEarly marks the cast as done, so an Exit caused by the transfer below does not
    // end it a second time.
    hasExit = true;
    CompleteCastEarly();
    battleUnit.SkillController->ForceInvokeSuperSkill(std::move(onCutSceneStart), std::move(onCutSceneEnd));
    battleUnit.TransferState(EBattleState::Skill);
}

void SkillState::OnSkillInvokeCompleted() {
    Guarded("SkillState", [this] {
        isSkillCompleted = true;
        if (hasExit || TryProcessCancelTarget()) return;
        ProcessAttackCommand();
        ProcessSearchEnemyAgain();
        if (TryProcessTargetDead()) return;
        // CanFallback stands first so that its request is used up even when a buff forces the
        // retreat anyway.
        bool retreats = CanFallback() || battleUnit.BuffControllerSystem->Any(&BuffBase::RetreatAfterSkill);
        // A unit that cannot move would never reach its fallback point.
        if (retreats && battleUnit.CanMove) battleUnit.TransferState(EBattleState::Fallback);
        else CheckAttackTargetDistance();
    });
}

void SkillState::CheckAttackTargetDistance() {
    if (!battleUnit.CanInvokeSkill()) {
        // Units without a Chase state go back to Default when the target is out of reach.
        battleUnit.TransferState(battleUnit.HasBattleState(EBattleState::Chase) ? EBattleState::Chase : EBattleState::Default);
        return;
    }
    // The state is not entered again, so the flag is reset here. Otherwise an Exit during the new
    // cast would take it for finished and not end it.
    isSkillCompleted = false;
    battleUnit.SkillController->InvokeNextSkill();
}

}  // namespace game
