// BattleUnitBase: hits, direct HP changes, kills and death.
#include "game/battle/buffs/battle_buff_manager.h"
#include "game/battle/buffs/buff_controller.h"
#include "game/battle/camps/battle_unit_service.h"
#include "game/battle/skills/skill_output_result.h"
#include "game/battle/states/battle_state_base.h"
#include "game/battle/units/battle_squad.h"
#include "game/battle/units/battle_unit_base.h"
#include "runtime/physics/collider.h"

namespace game {

namespace {

// Applies hits, heals and direct HP changes to a unit and carries out its death. A skill hit
// passes through ApplySkillBuff, ApplyHPOutputResult and ApplySkill in turn, while HpAdjust and
// ApplyHpChange share ApplyDirectChange. Damage is negative and healing positive once SignedOutput
// has run. OnHpExhausted sets ExcludeBattle, and the hit and HP methods test it so that a dead
// unit takes no further changes. Triggers sent along the way can run commands that change HP, kill
// or summon, so state must be checked again after them.
float SignedOutput(const SkillOutputResult& result) { return result.DamageType ? -float(result.Output) : float(result.Output); }

// A certain or impossible chance draws no random number.
bool RollBuffChance(float probability) { return probability >= 1 || (probability > 0 && RollProbability(probability)); }

// Does nothing once the battle has ended, which can happen inside any hit.
void SendTrigger(const UnitRef& owner, const UnitRef& other, const SkillData* skill, CommandTriggerType trigger) {
    if (Game::BattleBuffManager) Game::BattleBuffManager->SendCommandEventToUnit(owner.get(), other.get(), skill, trigger);
}

}  // namespace

void BattleUnitBase::ApplySkillBuff(UnitRef skillInvoker, const SkillRow& skillData, bool setAsPassive,
                                    bool forceRemainDuration) {
    auto canReceive = [this] { return HpInfo().Hp > 0 && BuffControllerSystem; };
    // The condition is tested anew for each buff, because adding the first may already have killed
    // the unit.
    if (RollBuffChance(skillData->BuffProbability) && canReceive())
        BuffControllerSystem->AddBaseBuffBySkill(skillInvoker.get(), skillData->Index, !setAsPassive, forceRemainDuration);
    if (RollBuffChance(skillData->ExtraBuffProbability) && canReceive())
        BuffController::AddExtraBuffBySkill(skillInvoker.get(), skillData->Index);
}

void BattleUnitBase::ApplyHPOutputResult(UnitRef skillInvoker, UnitRef skillTarget, const SkillOutputResult& result) {
    if (ExcludeBattle || HpInfo().Hp <= 0) return;
    // Damage that lands is reported here only if the player's side dealt it; heals and misses are
    // reported for either side. ApplyDirectChange reports without this filter.
    if ((skillInvoker && skillInvoker->campInfo.isPlayerCamp) || !result.DamageType || !result.IsHitted)
        SkillOutputHandler(result);
    lastHitInvoker = skillInvoker;
    lastHitTarget = skillTarget;
    // Set before HP changes, together with the last invoker and target, because OnBeKilled takes
    // no arguments and reads them from the fields.
    HpInfo().BeforeHpExhausted = {this, &BattleUnitBase::OnBeKilled};
    HpInfo().UpdateHP(SignedOutput(result), false);
    // OnKill is passed in here because this path knows who dealt the hit. At time scale 0 the
    // check is put off and runs without that callback.
    if (Clock::Scale() > 0) HpInfo().CheckIsDead([&](auto&) { OnKill(skillInvoker, skillTarget, nullptr); });
    else if (HpInfo().Hp <= 0) RefreshHpWhenTimeRuns();
    Game::EventManager().SendEvent(EBattleUnitEvent::RecordDamageOutput, skillInvoker, skillTarget, result);
}

void BattleUnitBase::ApplySkill(UnitRef skillInvoker, UnitRef skillTarget, const SkillRow& skillData,
                                const SkillOutputResult& result) {
    // If the hit already ran the death in ApplyHPOutputResult, nothing below happens, so a killing
    // blow sends no hit triggers from here.
    if (ExcludeBattle) return;
    // Set for any result of damage type, even one with an output of 0.
    if (result.DamageType) ReSearchEnemyFlag = FallbackFlag = true;
    HpInfo().CheckIsDead([&](auto&) { OnKill(skillInvoker, skillTarget, skillData); });
    if (result.IsDamageCut) BuffControllerSystem->UseDamageCutCharge();
    SendHitTriggers(skillInvoker, skillTarget, skillData, result);
    if (!skillInvoker) return;
    ChaseAttacker(skillInvoker);
    if (CampType() == EBattleCampType::Defence) ShakeAwayFrom(skillInvoker->Position());
}

void BattleUnitBase::SendHitTriggers(UnitRef invoker, UnitRef target, const SkillRow& skillData,
                                     const SkillOutputResult& result) {
    using enum CommandTriggerType;
    auto* skill = skillData.get();
    // An output of 0 sends nothing. A critical hit for 30 with a super skill gives -30 and sends
    // UltimateSkillAttack, Attack, BeAttacked and OnGetCritHit, in that order.
    float output = SignedOutput(result);
    if (output < 0) {
        if (skill && skill->SkillFlag == ESkillFlag::Super) SendTrigger(invoker, target, skill, UltimateSkillAttack);
        if (skill && skill->SkillFlag == ESkillFlag::Advance) SendTrigger(invoker, target, skill, AdvanceSkillAttack);
        SendTrigger(invoker, target, skill, Attack);
        SendTrigger(target, invoker, skill, BeAttacked);
        if (result.CriticalHit) SendTrigger(target, invoker, skill, OnGetCritHit);
    } else if (output > 0) {
        SendTrigger(invoker, target, skill, Heal);
        SendTrigger(target, invoker, skill, BeHealed);
    }
}

// Answers a hit only when the unit has no target yet, so an attacker never pulls it off its
// current one. CurrentState must be set by then, since it is read without a check.
void BattleUnitBase::ChaseAttacker(UnitRef skillInvoker) {
    if (!IsCharacter() || AttackTarget || CampType() == skillInvoker->CampType()) return;
    if (CurrentState->IsForceStopped() || !HasBattleState(EBattleState::Chase) || !skillInvoker->IsTargetable()) return;
    // The target is set through the squad, and not at all while the captain is missing or
    // rebellious.
    if (auto& captain = battleSquad->Captain(); captain && !captain->IsRebellion())
        battleSquad->SetAttackTarget(skillInvoker, EBattleState::Chase, false);
}

void BattleUnitBase::ShakeAwayFrom(Vector3 source) {
    // A second shake during the first would take a displaced position as its start and leave the
    // unit there.
    if (hitBackTween.IsPlaying()) return;
    float force = Game::GetParameterTableValue("GET_HIT_SHAKE_FORCE");
    float duration = Game::GetParameterTableValue("GET_HIT_SHAKE_DURATION");
    Vector3 start = Position();
    // A unit at x = 10 hit from x = 6 moves along +x. With a force of 0.5 it goes to 10.5 and back
    // to 10, each way taking the full duration.
    hitBackTween = NewSequence()
                       .Append(MoveWorld(&GetTransform(), start + force * (start - source).Normalized(), duration))
                       .Append(MoveWorld(&GetTransform(), start, duration))
                       .SetUnscaled(!IsCharacter())
                       .SetOwner(this);
}

// Returns false if the unit was already out of the battle or without HP, so that ApplyHpChange
// records only changes that were applied.
bool BattleUnitBase::ApplyDirectChange(const SkillOutputResult& result) {
    if (ExcludeBattle || HpInfo().Hp <= 0) return false;
    HpInfo().UpdateHP(SignedOutput(result), true);
    SkillOutputHandler(result);
    if (Clock::Scale() == 0) RefreshHpWhenTimeRuns();
    return true;
}

void BattleUnitBase::HpAdjust(bool isDamageType, float directHpDelta) {
    ApplyDirectChange({isDamageType, std::abs(directHpDelta)});
}

void BattleUnitBase::ApplyHpChange(bool isDamageType, float directHpDelta, UnitRef invoker) {
    SkillOutputResult result(isDamageType, std::abs(directHpDelta));
    if (ApplyDirectChange(result))
        Game::EventManager().SendEvent(EBattleUnitEvent::RecordDamageOutput, invoker, UnitRef(this), result);
}

// The absolute value of the smallest int, 2147483648, is applied as damage.
void BattleUnitBase::Kill() { HpAdjust(true, float(std::numeric_limits<int>::min())); }

void BattleUnitBase::InstantDelete(bool hideUnit) {
    // Hidden before the kill, so the death skips the Dead state and OnHpExhausted leaves the
    // current state instead.
    if (hideUnit) GetObject().SetActive(false);
    Kill();
}

// Nothing dies while the time scale is 0. The refresh afterwards completes a death that had to wait.
void BattleUnitBase::RefreshHpWhenTimeRuns() {
    // Several waits may run side by side when more than one change arrives during the pause. The
    // first to complete the death sets ExcludeBattle and the others then do nothing.
    StartRoutine(this, "refresh hp", IfRunning::Parallel, StopWhen::Destroyed, WaitAndRefreshHp());
}

Routine BattleUnitBase::WaitAndRefreshHp() {
    while (Clock::Scale() <= 0) co_await NextFrame();
    if (!ExcludeBattle) HpInfo().CheckIsDead();
}

void BattleUnitBase::OnHpChanged(HealthPointInfo& info) {
    // A command on this trigger may change HP, which refreshes and would send the trigger again without end.
    if (info.LastHpVariation.empty() || info.LastHpVariation.back() >= 0 || isSendingOnDamaged) return;
    isSendingOnDamaged = true;
    // The deleter clears the flag on every way out, including an exception; otherwise the unit
    // would never send OnDamaged again.
    std::unique_ptr<bool, decltype([](bool* flag) { *flag = false; })> resetOnExit(&isSendingOnDamaged);
    SendTrigger(this, nullptr, nullptr, CommandTriggerType::OnDamaged);
}

void BattleUnitBase::OnBeKilled() {
    SendTrigger(UnitRef(lastHitTarget), UnitRef(lastHitInvoker), nullptr, CommandTriggerType::BeKilled);
}

void BattleUnitBase::OnKill(UnitRef skillInvoker, UnitRef skillTarget, const SkillRow& skillData) {
    using enum CommandTriggerType;
    SendTrigger(skillInvoker, skillTarget, skillData.get(), CommandTriggerType::Kill);
    if (skillInvoker) ++skillInvoker->KillCount;

    // Copies, because each trigger may kill or summon.
    UnitList ownSide = Game::BattleUnitManager->GetFriendCamp(campInfo, false)->Units();
    // Both sides are seen from the dying unit, so its own camp gets AllieDead and the other one
    // EnemyDead.
    UnitList otherSide = Game::BattleUnitManager->GetEnemyCamp(campInfo, false)->Units();
    for (auto& unit : ownSide) SendTrigger(unit, skillTarget, nullptr, AllieDead);
    for (auto& unit : otherSide) SendTrigger(unit, skillTarget, nullptr, EnemyDead);
    // A second pass, so every unit has had its AllieDead or EnemyDead before the first AnyUnitDead
    // goes out.
    for (auto* side : {&ownSide, &otherSide})
        for (auto& unit : *side) {
            SendTrigger(unit, skillTarget, nullptr, AnyUnitDead);
            if (!IsCharacter()) SendTrigger(unit, skillTarget, nullptr, BuildingDestoyed);
        }
}

void BattleUnitBase::OnHpExhausted(HealthPointInfo&) {
    // The death effect needs this long after the buffs have been dropped.
    summonsOnDeath = std::ranges::any_of(BuffControllerSystem->BuffList(), [](auto& buff) {
        return buff->HasCommand(CommandTriggerType::BeKilled, CommandContentType::Summon);
    });
    ColliderSensor->isTrigger = false;
    ColliderSensor->radius = 0;
    ColliderSensor->SetEnabled(false);
    // For a polymorphed unit this runs RecoverPolymorph, which brings back its own model and
    // transfers to Dead itself. The test below then avoids entering Dead twice.
    PolymorphDeadHandler(true);
    BuffControllerSystem->OnBattleUnitDead();
    if (!IsInState(EBattleState::Dead)) TransferState(EBattleState::Dead);
    ExcludeBattle = true;
    // A hidden unit never enters Dead, but it must stop searching and casting.
    if (!IsInState(EBattleState::Dead)) LeaveState();
    // Listeners are called before the events are cleared, and they already see ExcludeBattle as
    // true.
    DeadHandler(*this);
    ClearDelegateEvents();
}

}  // namespace game
