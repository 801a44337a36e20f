/*
 * Carries out single buff commands on units. ApplyBuffAction picks a function by command type and
 * hands it the context, whose float arguments mean something different for each type. Most
 * commands finish within the call, while HP changes over time and the suspended countdown run on
 * as coroutines. Several functions clear IsValid on the buff when the unit cannot take the effect,
 * and others simply return and leave the buff as it is. Since a command can kill, move or
 * deactivate units, loops over units work on copies or test each unit again.
 */
#include "game/battle/buffs/buff_actions.h"

#include <bit>
#include "game/battle/buffs/battle_buff_manager.h"
#include "game/battle/buffs/buff_controller.h"
#include "game/battle/camps/battle_unit_service.h"
#include "game/battle/effects/battle_resource_library.h"
#include "game/battle/skills/skill_command.h"
#include "game/battle/skills/skill_controller.h"
#include "game/battle/units/battle_squad.h"
#include "game/battle/units/model/battle_unit_anchor_map.h"
#include "runtime/base/random.h"
#include "runtime/navigation/nav_agent.h"
#include "runtime/physics/collider.h"

namespace game {
namespace {

using CommandPtr = Shared<CommandRuntimeInfo>;

bool IsBuildingUnit(const BattleUnitBase& unit) { return !unit.UnitData()->IsNotBuilding(); }

std::optional<EWeapon> WeaponOf(const UnitRef& unit) { return unit ? std::optional(unit->UnitData()->Weapon) : std::nullopt; }

// Without a weapon only complete immunity counts.
bool IsUnhurtBy(const BattleUnitBase& owner, std::optional<EWeapon> weapon) {
    auto& buffs = *owner.BuffControllerSystem;
    return buffs.Any(&BuffBase::IsImmuneDamage) || (weapon && buffs.IsInvincibleTo(*weapon));
}

// Arguments: share of the maximum HP, flat amount. Negative is damage.
float HpAdjustTotal(const BattleUnitBase& owner, const CommandRuntimeInfo& command) {
    // With 1000 maximum HP, a share of -0.05 and a flat -20 give -70.
    return owner.HpInfo().HpMax * command.commandArgs[0] + command.commandArgs[1];
}

void AdjustHpOnce(BattleUnitBase& owner, const UnitRef& other, std::optional<EWeapon> weapon, float total) {
    bool isDamage = total < 0;
    // HealTakenBuff scales healing only: at -0.25 a heal of 200 becomes 150 before the transfer
    // rate. The floor of 0 keeps a value below -1 from turning a heal into damage.
    float amount = (isDamage ? total : total * std::max(1 + owner.FinalStats().Buff.HealTakenBuff, 0.f)) * HealTransferRate();
    // A unit without HP is left alone, so a late heal cannot bring it back.
    if (amount == 0 || owner.HpInfo().Hp <= 0) return;
    // Damage that the unit is immune to is still reported, as a change of 0.
    owner.ApplyHpChange(isDamage, isDamage && IsUnhurtBy(owner, weapon) ? 0 : amount, other);
}

// A command that ends exactly now still counts as running.
bool HasExpired(const CommandRuntimeInfo& command) { return command.expireTime < BattleBuffManager::Now(); }

bool IsAliveInBattle(const UnitRef& unit) { return IsInBattle(unit) && unit->HpInfo().Hp > 0; }

constexpr float shortestInterval = 0.001f;  // an interval of 0 ticks once per frame

// The weapon and the total are fixed at the start, but the expiry is read anew each round, so a
// refreshed command keeps its loop going. The expiry is tested before the wait: with an end 5
// seconds away and an interval of 2, ticks come at about 2, 4 and 6 seconds.
Routine AdjustHpOverTime(UnitRef owner, UnitRef other, CommandPtr command) {
    auto weapon = WeaponOf(other);
    float total = HpAdjustTotal(*owner, *command);
    while (!HasExpired(*command)) {
        co_await Seconds(std::max(command->commandArgs[2], shortestInterval));
        if (!IsAliveInBattle(owner)) co_return;
        AdjustHpOnce(*owner, other, weapon, total);
    }
}

// Arguments: share of the other unit's combat, interval.
Routine DamageOverTime(UnitRef owner, UnitRef other, CommandPtr command) {
    auto weapon = WeaponOf(other);
    while (!HasExpired(*command)) {
        co_await Seconds(std::max(command->commandArgs[1], shortestInterval));
        // Unlike the fixed total above, the damage follows the other unit's current combat value
        // at each tick.
        float delta = other ? -(other->FinalStats().Combat * command->commandArgs[0]) : 0;
        // Without another unit the delta is 0, which ends the loop for good instead of skipping
        // one tick.
        if (!IsAliveInBattle(owner) || ToInt(delta) == 0) co_return;
        owner->ApplyHpChange(true, IsUnhurtBy(*owner, weapon) ? 0 : delta * DamageTransferRate(), other);
    }
}

void StartOverTime(const CommandContext& c, Routine (*routine)(UnitRef, UnitRef, CommandPtr)) {
    // A loop that is still alive serves the refreshed command too, and a second one would double
    // its ticks. Parallel below lets the loops of different commands run side by side on one unit.
    if (c.command->loopCoroutine.Alive() || !c.owner.IsActive()) return;
    c.command->loopCoroutine =
        StartRoutine(&c.owner, "buff over time", IfRunning::Parallel, StopWhen::Inactive, routine(&c.owner, c.other, c.command));
}

// Arguments: unit id, positive flag, once-only flag.
void ApplyPolymorph(const CommandContext& c) {
    auto& buff = c.buff;
    if (!buff.IsValid) return;
    if (c.Arg(2) == 1) {
        // The mark stays on the buff, so the once-only form does nothing when the command is
        // applied again.
        if (std::exchange(buff.HasBeenPolymorph, true)) return;
        // Only a negative polymorph cancels the other negative buffs that came from active skills.
        // It invalidates them and leaves the list itself unchanged during the walk.
        for (auto& other : c.owner.BuffControllerSystem->BuffList())
            if (!buff.IsPositive && !other->IsPositive && other->IsActiveSkill && other.get() != &buff) other->IsValid = false;
    }
    if (IsBuildingUnit(c.owner)) {
        buff.IsValid = false;
        return;
    }
    if (c.owner.ExcludeBattle) return;
    bool isPositive = c.Int(1) == 1;
    // An unknown unit id leaves the unit's shape as it is, but a positive polymorph still refills
    // the HP below.
    if (GameTable::BattleUnit->Find(c.Int(0))) c.owner.GeneratePrefabPolymorph(c.Int(0), isPositive);
    if (isPositive) c.owner.HpInfo().FillHpToMaxAndImmune(-1, 1);
}

// Arguments: unit id, immobile flag, bound-to-summoner flag, life time, delay, resummon flag, HP feedback rate.
void ApplySummon(const CommandContext& c) {
    using enum CommandTriggerType;
    int unitId = GameTable::BattleUnitData(c.Int(0))->Index;
    SummonSetting setting;
    setting.SetAsSummonedUnit(c.Arg(1) == 0, c.Int(5) == 1, c.Arg(2) == 1 ? &c.owner : nullptr, c.Arg(3), c.Arg(4), c.Arg(6));

    auto trigger = c.command->affectConditionType;
    bool raisesDead = trigger == Kill || trigger == AnyUnitDead || trigger == EnemyDead || trigger == AllieDead;
    // For deaths and attacks the other unit decides whether a summon may follow, otherwise the
    // owner does.
    auto* reference = raisesDead || trigger == Attack ? c.other : &c.owner;
    if (raisesDead && reference && reference->AnchorMap() && reference->AnchorMap()->dead) {
        auto& anchor = *reference->AnchorMap()->dead;
        Game::PlayOneShotSFX("sou_017");
        Game::EmitOneShotEffect(anchor.Position(), anchor.Rotation(), "e_death_31", "", 1);
    }
    // A summoned reference unit brings no further summon, which stops chains of summons. Nor does
    // killing a building. A missing reference does not prevent the summon.
    if (reference && (reference->IsSummonedUnit() || (trigger == Kill && IsBuildingUnit(*reference)))) return;
    if (Game::BattleUnitManager) Game::BattleUnitManager->SummonBattleSquadByCommand(c.owner.campInfo, unitId, &c.owner, setting);
}

void ApplyTaunt(const CommandContext& c) {
    if (c.Arg(0) == 0 || !c.other || c.other->CampType() == c.owner.CampType()) return;
    if (IsBuildingUnit(c.owner)) {
        c.buff.IsValid = false;
    } else {
        // A unit that is casting stays in its skill state, so the taunt changes its target without
        // sending it on a chase.
        auto next = c.owner.IsInState(EBattleState::Skill) ? EBattleState::Skill : EBattleState::Chase;
        c.owner.BattleSquad()->SetAttackTarget(c.other, next, true);
    }
    c.buff.IsTaunted = true;
}

// Arguments: must-be-hit flag, the only race affected.
void ApplyStun(const CommandContext& c) {
    c.buff.IsMustHitted = c.Arg(0) == 1;
    // A race argument of 0 lets the stun affect every race.
    bool isOtherRace = c.Int(1) != 0 && ERace(c.Int(1)) != c.owner.UnitData()->Race;
    if (isOtherRace || !c.owner.HasBattleState(EBattleState::Condition)) c.buff.IsValid = false;
    else c.owner.SetCondition(EStatusCondition::Stun, false);
}

// Arguments: body size mask, distance along the other unit's facing.
void ApplyKnockBack(const CommandContext& c) {
    if (!c.other || c.Arg(1) <= 0 || IsBuildingUnit(c.owner)) return;
    if (!BodySizeMaskSelects(c.Int(0), c.owner.UnitData()->BodySize)) return;
    // The push follows the other unit's facing, not the line between the two units. With a
    // distance of 3 and the other unit facing along x, the owner is moved 3 along x wherever it
    // stands.
    auto push = c.other->GetTransform().ToWorld({0, 0, c.Arg(1)}) - c.other->Position();
    // If the navigation field has no point for the destination, the unit stays where it is.
    if (auto point = NavField::Sample(c.owner.Position() + push, push.Length())) c.owner.GetTransform().SetPosition(*point);
}

// Arguments: must-be-hit flag, lock-counter flag, body size mask.
void ApplyKnockup(const CommandContext& c) {
    auto& owner = c.owner;
    if (IsBuildingUnit(owner)) return;
    // Both flags are set before the checks below, so they also hold for a unit whose body size
    // keeps it on the ground.
    c.buff.IsMustHitted = c.Arg(0) == 1;
    c.buff.LockCounterStrike = c.Arg(1) == 1;
    if (!owner.HasBattleState(EBattleState::Condition)) {
        c.buff.IsValid = false;
        return;
    }
    if (owner.ExcludeBattle || !BodySizeMaskSelects(c.Int(2), owner.UnitData()->BodySize)) return;
    owner.SetCondition(EStatusCondition::KnockUp, false);

    auto effect = Game::BattleResourceLibrary->GetLoopedVisualEffect("e70030");
    auto& anchors = owner.AnchorMap();
    auto& top = anchors && anchors->top ? *anchors->top : owner.GetTransform();
    TransformUtils::SetParentAndResetLocalStats(effect->GetTransform(), top);
    effect->GetObject().SetParent(owner.GetObject().Parent());  // takes the anchor's placement, but does not follow it
    effect->GetObject().SetActive(true);
    // A refreshed knock-up may still hold its earlier effect, which must go back before the
    // reference is overwritten.
    c.buff.RecycleKnockupEffect();
    c.buff.KnockupEffect = effect;
    // The handler holds the buff itself, so the effect can be recycled even if the buff has left
    // its list by then.
    Action<BattleUnitBase&> recycle(&owner, [buff = c.buff.shared_from_this()] { buff->RecycleKnockupEffect(); });
    owner.DeadHandler += recycle;
    owner.ExcludeBattleHandler += recycle;
    owner.NavMeshAgent->updatePosition = false;
}

void ApplyCamouflage(const CommandContext& c) {
    c.owner.SetAlphaAppearance(true);
    if (c.Arg(0) == 1) c.buff.RetreatAfterSkill = true;
    HideFromEnemies(c.owner);
}

void ApplyRoot(const CommandContext& c) {
    if (c.Arg(0) != 1) return;
    c.owner.NavMeshAgent->updatePosition = false;
    c.owner.NavMeshAgent->isStopped = true;
    c.owner.NavMeshAgent->ResetPath();  // the end of the root releases the agent, also during a cast
}

// Arguments: skill group, race of the other unit.
void ApplySkillReset(const CommandContext& c) {
    auto* skill = c.triggerSkill;
    auto& skills = c.owner.SkillController;
    if (!skills || !c.other || !skill || c.other->UnitData()->Race != ERace(c.Int(1)) || skill->SkillGroup != c.Int(0)) return;
    // The skill gets its own SkillCounter back, provided that it belongs to the group and the
    // other unit is of the race given in the arguments.
    skills->IncreaseSkillCounter(skill->SkillGroup, skill->SkillCounter);
    if (skill->SkillFlag == ESkillFlag::Super) skills->UpdateUltCounter(false, skill->SkillCounter);
}

void ApplyUltCharge(const CommandContext& c) {
    auto& skills = c.owner.SkillController;
    // The new total is passed, not the change. A counter of 2 with an argument of -5 gives 0, as
    // the total is kept from going negative.
    if (skills && c.Arg(0) != 0) skills->UpdateUltCounter(false, std::max(ToInt(double(skills->GetUltCounter()) + c.Int(0)), 0));
}

// Arguments: share of the owner's maximum HP, radius, buff id, buff seconds. Invincibility does not protect from it.
void ApplyExplosion(const CommandContext& c) {
    // A share of 0.3 with 1000 maximum HP deals 300, passed on as -300 because damage is negative.
    // A negative share heals the targets.
    float damage = c.Arg(0) * c.owner.HpInfo().HpMax;
    auto& camp = *Game::BattleUnitManager->GetEnemyCamp(c.owner.campInfo, c.owner.IsRebellion());
    UnitList targets = camp.SearchBattleUnitsWithSphere(c.owner.Position(), c.Arg(1), false);
    for (auto& target : targets) {
        // An earlier hit in this loop can take a later target out of the battle. The test is
        // repeated after the damage, so that a unit which has just fallen gets no buff.
        if (!IsInBattle(target) || target.get() == &c.owner) continue;
        target->ApplyHpChange(damage > 0, -damage, &c.owner);
        if (c.Int(2) >= 1 && IsInBattle(target))
            target->BuffControllerSystem->AddBuffByBuffIndexWithTime(&c.owner, c.Int(2), c.buff.SourceSkill(), float(c.Int(3)));
    }
}

// Arguments: skill id, a buff that the other unit must carry, passive flag. Gives the skill's buffs, but deals no damage.
void ApplyTriggerSkill(const CommandContext& c) {
    // The required buff is tested only if there is another unit. Without one the skill's buffs are
    // given regardless.
    if (c.Int(1) > 0 && c.other && !std::ranges::count(c.other->BuffControllerSystem->BuffIdList(), c.Int(1))) return;
    if (c.Int(0) < 1) return;
    auto skill = GameTable::SkillData(c.Int(0));
    // The SkillCommand is built just to choose the targets.
    for (auto& target : MakeShared<SkillCommand>(c.owner, skill, nullptr)->GetSkillTargetListCommand1040())
        if (target) target->ApplySkillBuff(&c.owner, skill, c.Arg(2) == 1, true);
}

// Arguments: hide-death flag, then race, city, weapon and body size, of which one must match.
void ApplyInstantKill(const CommandContext& c) {
    if (!c.other || IsBuildingUnit(*c.other)) return;
    auto& victim = *c.other->UnitData();
    // An argument below 1 is unused and matches nothing, so a command with all four unused kills
    // no one.
    auto matches = [&](std::size_t arg, auto value) { return c.Arg(arg) >= 1 && c.Int(arg) == int(value); };
    if (!matches(1, victim.Race) && !matches(2, victim.City) && !matches(3, victim.Weapon) && !matches(4, victim.BodySize))
        return;
    c.other->HideDeadEffect = c.Int(0) == 1;
    c.other->InstantDelete(true);
}

// The end of the command takes one rebellion off, so a refreshed command must not add a second one.
void ApplyRebellion(const CommandContext& c) {
    if (!std::exchange(c.command->hasRebelled, true)) c.owner.SetRebellionState(true);
    // The old target was chosen for the former side. A casting unit enters its skill state again
    // now that this target is gone.
    c.owner.ClearAttackTarget();
    if (c.owner.IsInState(EBattleState::Skill)) c.owner.TransferState(EBattleState::Skill);
}

// Only the countdown stops; the fight and the buff clock continue.
Routine SuspendBattleTimer(float seconds) {
    auto& service = Game::BattleUnitManager;
    // A command can fire before the countdown has started, so the pause waits until the timer has
    // run for some time. The service is looked up afresh at each test.
    co_await Until(
        [&] { return service && service->BattleTimer() && service->BattleTimer()->ExecutionTime().milliseconds != 0; });
    // Keeping the timer in a local makes sure that the one resumed is the one paused, whatever
    // happens to the service meanwhile.
    auto timer = service->BattleTimer();
    timer->Pause();
    co_await Seconds(seconds);
    timer->Resume();
}

void ForgetBanished(BattleUnitBase& unit, const UnitRef& banished) {
    if (unit.AttackTarget == banished) {
        unit.ClearAttackTarget();
        unit.TransferState(EBattleState::Default);
    }
    if (unit.AttackCommandTarget == banished) unit.SetAttackCommandTarget(nullptr);
}

// Argument: whole seconds between the end of the command and the return.
void ApplyBanishing(const CommandContext& c) {
    auto& owner = c.owner;
    if (IsBuildingUnit(owner)) return;
    c.buff.BanishDelayTime = float(c.Int(0));
    owner.TransferState(EBattleState::Idle);
    owner.ColliderSensor->isTrigger = false;
    // This also ends the unit's HP loops, which stop when their owner becomes inactive.
    owner.GetObject().SetActive(false);

    if (auto* other = c.other) {
        // The target is copied, because ForgetBanished clears the field it came from and then
        // compares its argument once more.
        if (other->AttackTarget && !other->AttackTarget->IsActive()) ForgetBanished(*other, UnitRef(other->AttackTarget));
        ForgetBanished(*other, &owner);
    }
    // Both camps are searched, so no unit on either side keeps the banished one as a target.
    for (auto* camp : {Game::BattleUnitManager->PlayerCamp().get(), Game::BattleUnitManager->EnemyCamp().get()})
        for (auto& unit : UnitList(camp->Units()))
            if (unit) ForgetBanished(*unit, &owner);
}

// Arguments: mark, four candidate buff ids, buff seconds. Replaces the first buff with the mark by a random candidate.
void ApplyMarkTrigger(const CommandContext& c) {
    // Unused ids are left out, so ids of 501, 0, 503 and 0 give two candidates with equal chances.
    auto candidates = c.List<int>(1, 4);
    if (c.Arg(0) == 0 || !c.other || candidates.empty()) return;
    auto& container = *c.owner.BuffControllerSystem;
    auto marked = std::ranges::find(container.BuffList(), c.Int(0), [](auto& buff) { return buff->MarkId; });
    if (marked == container.BuffList().end()) return;
    // The uid is read before the new buff is added, since a growing list can invalidate the
    // iterator.
    int markedUid = (*marked)->BuffUid;
    int picked = candidates[std::size_t(Random::battle.Range(0, int(candidates.size())))];
    container.AddBuffByBuffIndexWithTime(c.other, picked, c.buff.SourceSkill(), float(c.Int(5)));
    container.RemoveBuff(markedUid);
}

}  // namespace

void ApplyBuffAction(const CommandContext& c) {
    using enum CommandContentType;
    switch (c.command->commandType) {
        case HpAdjust:
            // A positive interval makes the change repeat; 0 or less applies it once, right away.
            if (c.Arg(2) > 0) StartOverTime(c, AdjustHpOverTime);
            else AdjustHpOnce(c.owner, c.other, WeaponOf(c.other), HpAdjustTotal(c.owner, *c.command));
            break;
        case DOT: StartOverTime(c, DamageOverTime); break;
        case RemoveEffect:  // mode 1 removes negative buffs, 2 positive ones, 3 both
            c.owner.BuffControllerSystem->RemoveBuffByCommand(c.Arg(0) == 2 || c.Arg(0) == 3, c.Arg(0) == 1 || c.Arg(0) == 3,
                                                              c.List<CommandContentType>(1, 5));
            break;
        case Polymorph: ApplyPolymorph(c); break;
        case Summon: ApplySummon(c); break;
        case Taunt: ApplyTaunt(c); break;
        case Stun: ApplyStun(c); break;
        case KnockBack: ApplyKnockBack(c); break;
        case Camouflage: ApplyCamouflage(c); break;
        case Root: ApplyRoot(c); break;
        case SkillReset: ApplySkillReset(c); break;
        case Explosion: ApplyExplosion(c); break;
        case TriggerSkill: ApplyTriggerSkill(c); break;
        case ConditionalInstantKill: ApplyInstantKill(c); break;
        case Rebellion: ApplyRebellion(c); break;
        case SuspendTime:
            // The routine belongs to the manager and not to the unit, so the countdown resumes
            // even if the owner dies during the pause.
            if (c.Arg(0) > 0 && Game::BattleBuffManager)
                StartRoutine(Game::BattleBuffManager.get(), "suspend", IfRunning::Parallel, StopWhen::Destroyed,
                             SuspendBattleTimer(c.Arg(0)));
            break;
        case Banishing: ApplyBanishing(c); break;
        case AdjustUltCounter: ApplyUltCharge(c); break;
        case MarkTrigger: ApplyMarkTrigger(c); break;
        case Knockup: ApplyKnockup(c); break;
        default: break;
    }
}

bool BodySizeMaskSelects(int mask, EBodySize size) {
    auto bits = unsigned(mask);
    // Drops the low bits until four remain: 44 is 101100 in binary and becomes 1011, which selects
    // the first, second and fourth sizes. A mask below 16 is not shifted, and 0 selects nothing.
    bits >>= std::max(int(std::bit_width(bits)) - 4, 0);
    // The range check comes first, as it keeps the shift amount between 0 and 3.
    return size >= EBodySize::Small && size <= EBodySize::Gigantic && (bits >> (int(size) - 1) & 1);
}

void HideFromEnemies(BattleUnitBase& unit) {
    unit.ColliderSensor->isTrigger = false;
    for (auto& enemy : Game::BattleUnitManager->GetEnemyCamp(unit.campInfo, false)->GetAllBattleUnits()) {
        if (!enemy || enemy->AttackTarget.get() != &unit) continue;
        enemy->ClearAttackTarget();
        // Other squad members only lose their target, while a captain also returns to the default
        // state.
        if (enemy->IsCaptain()) enemy->TransferState(EBattleState::Default);
    }
}

}  // namespace game
