/*
 * Implements the states that do their work on entry and then wait. Condition and Cancel act at
 * once, Summon waits for the animator to report the end of the entrance, and Dead runs a timed
 * sequence that ends in the destruction of the unit. A destroyed building plays its effects
 * immediately and starts no such sequence.
 */
#include "game/battle/states/passive_states.h"

#include "game/battle/units/battle_squad.h"
#include "game/battle/units/model/battle_unit_anchor_map.h"
#include "game/battle/units/model/battle_unit_animator_controller.h"
#include "game/ui/screen.h"

namespace game {

namespace {

// A missing effect must not interrupt a death.
void EmitDeathEffect(Vector3 position, Quaternion rotation, const std::string& effectName) try {
    // The try covers the whole function, so the error is logged and the caller carries on.
    Game::EmitOneShotEffect(position, rotation, effectName, "", 1);
} catch (const std::exception& e) { LogError(e.what()); }

}  // namespace

void ConditionState::Enter() {
    // Without an active condition the unit just takes its battle stance, and its movement is left
    // alone.
    if (battleUnit.Condition() == EStatusCondition::Default) {
        PlayAnimatorMotion(EAnimatorMotion::Battle);
        return;
    }
    EnableMovementAbility(false);
    PlayAnimatorMotion(EAnimatorMotion::Condition, battleUnit.Condition());
}

void CancelState::Enter() {
    if (!battleUnit.IsCanelTarget) {
        battleUnit.TransferState(EBattleState::Default);
        return;
    }
    battleUnit.BattleSquad()->SetAttackTarget(nullptr, EBattleState::Default, false);
    // Clearing the target alone would not be enough: in Default, a captain whose command target is
    // still in battle would attack it again. The flag is cleared too, or the next cancel check
    // would lead straight back here.
    battleUnit.SetAttackCommandTarget(nullptr);
    battleUnit.IsCanelTarget = false;
}

void SummonState::Enter() {
    FaceCamera();
    // Subscribed before the motion starts, so that its completion cannot be missed.
    battleUnit.AnimatorController->OnCompleteSummon += {this, &SummonState::OnSummonCompleted};
    PlayAnimatorMotion(EAnimatorMotion::Summon);
    Game::EmitOneShotEffect(battleUnit.Position(), battleUnit.Rotation(), battleUnit.TrueUnitData()->GetSummonVisualEffectId(),
                            battleUnit.UnitData()->GetSummonSoundEffectId(), 1);
}

void SummonState::OnSummonCompleted() {
    battleUnit.OnHeroUnitSummoned();
    Game::PlayOneShotVoice(battleUnit.UnitData()->GetSummonVoiceId(), -1);
    // The transfer comes last, because it leaves this state and Exit removes the subscription.
    battleUnit.TransferState(EBattleState::Default);
}

void SummonState::Exit() {
    // Also covers a summon that is cut short. The animator may be gone by then.
    if (battleUnit.AnimatorController) battleUnit.AnimatorController->OnCompleteSummon -= {this, &SummonState::OnSummonCompleted};
}

DeadState::DeadState(BattleUnitBase& battleUnit) : BattleStateBase(battleUnit) {
    auto* animator = battleUnit.Animator();
    if (!animator) return;
    auto& clips = animator->Clips();
    auto death = std::ranges::find_if(clips, [](auto& clip) { return clip.name == "death" || clip.name == "escape"; });
    // Leaves a pause of 1 after the clip: a length of 2 gives 3. Without a matching clip the
    // duration stays 0, and the effect follows without a gap.
    if (death != clips.end()) deathMotionDuration = death->length + 1;
}

void DeadState::Enter() {
    // The place is stored now, because the effect plays only after the death motion. A model
    // without a dead anchor uses the unit's own transform.
    auto& anchors = battleUnit.AnchorMap();
    auto& deadPoint = anchors && anchors->dead ? *anchors->dead : battleUnit.GetTransform();
    deadPosition = deadPoint.Position();
    deadRotation = deadPoint.Rotation();

    battleUnit.SetLayer(EGameLayer::Default, true);
    // A condition trigger still waiting in the animator is withdrawn, so that it cannot compete
    // with the death motion.
    if (auto* animator = battleUnit.Animator())
        animator->ResetTrigger(BattleUnitAnimatorController::GetMotionHash(EAnimatorMotion::Condition));
    if (battleUnit.IsWorking()) PlayAnimatorMotion(EAnimatorMotion::Death);
    // The order matters: PlayDeathEffect still reads the unit's data, so the unit is destroyed
    // only after it.
    NewSequence()
        .AppendGap(deathMotionDuration)
        .AppendCall({this, &DeadState::PlayDeathEffect})
        .OnComplete({&battleUnit, &BattleUnitBase::DestroyBattleUnit})
        .SetOwner(&battleUnit);
}

void DeadState::PlayDeathEffect() {
    Game::PlayOneShotSFX("sou_017");
    if (!battleUnit.HideDeadEffect) {
        auto bySideAndSize =
            Format("e_death_{0}{1}", battleUnit.campInfo.isPlayerCamp ? 1 : 2, int(battleUnit.UnitData()->BodySize));
        EmitDeathEffect(deadPosition, deadRotation, battleUnit.SummonsOnDeath() ? "e_death_31" : bySideAndSize);
    }
    // Sent even when the effect is hidden or has failed, so listeners can rely on it for this
    // death.
    Game::EventManager().SendEvent(EBattleUnitEvent::UnitDeadEffectEnd, battleUnit.GetObject().Id(), deadPosition);
}

// No call here destroys the unit, which is why the ruin remains.
void BuildingDeadState::Enter() {
    auto& row = *battleUnit.UnitData();
    battleUnit.StopParticleEffect();
    Game::PlayOneShotSFX(row.UnitType == EBattleUnitType::Castle ? "sou_nt001_destroy01" : "sou_it001_destroy01");
    battleUnit.SetLayer(EGameLayer::Default, true);
    PlayAnimatorMotion(EAnimatorMotion::Death);
    EmitDeathEffect(battleUnit.Position(), battleUnit.Rotation(), row.DeathEffect);
}

}  // namespace game
