// BuffBase::ApplyCommandContent: the checks that precede every command, and the commands that write values into their buff.
#include "game/battle/buffs/buff_actions.h"
#include "game/battle/buffs/buff_controller.h"
#include "game/battle/camps/battle_unit_service.h"
#include "game/battle/flow/battle_ui_manager.h"

namespace game {
namespace {

// Decides whether immunities may block a command, since CheckCommandIsImmune lets positive sources
// through. Without a skill the source counts as positive. A skill without a buff is judged by its
// damage: a multiplier of 1.2 is negative, 0 or less is positive. Otherwise the sign of the
// skill's base buff decides.
bool IsPositiveSource(const SkillData* triggerSkill) {
    if (!triggerSkill) return true;
    if (triggerSkill->BuffId < 1) return triggerSkill->DamageMultiplier <= 0;
    return GameTable::BuffData(triggerSkill->BuffId)->IsPositive();
}

// One matching card is enough. Without a battle UI there is no deck to search and the answer is
// false, so commands that require a unit group do not run.
bool DeckHasAnyGroup(const std::vector<int>& groups) {
    auto isWanted = [&](auto& card) { return std::ranges::count(groups, card->UnitData()->GroupIndex) > 0; };
    return Game::BattleUI && std::ranges::any_of(Game::BattleUI->CurBattleCard(), isWanted);
}

// A cap of 0 or less means no cap. Only the upper side is limited: with a cap of 0.3, 0.5 becomes
// 0.3 and -0.5 stays.
void CapAt(float& value, float cap) {
    if (cap > 0) value = std::min(value, cap);
}

// Count mode 1 counts the player's units, 2 the enemy's, 3 both.
std::optional<float> CountUnits(int countMode) {
    // An empty result tells WriteScaled to leave its value unscaled, which differs from a count of
    // 0. With 3 own units and 5 enemies, modes 1, 2 and 3 give 3, 5 and 8.
    auto* service = Game::BattleUnitManager.get();
    if (!service || countMode < 1 || countMode > 3) return {};
    auto own = service->PlayerCamp()->Units().size(), enemies = service->EnemyCamp()->Units().size();
    return float((countMode != 2 ? own : 0) + (countMode != 1 ? enemies : 0));
}

// Arguments: value, mode, cap, and the upper and lower HP ratio between which it applies.
void WriteAttackSpeed(const CommandContext& c) {
    float ratio = c.owner.HpInfo().Hp / c.owner.HpInfo().HpMax;
    auto& value = c.buff.AttackDurationBuff;
    // A bound of 0 or less is switched off, and a ratio equal to a bound still passes. With an
    // upper bound of 0.5 and no lower one, a ratio of 0.6 clears the value and 0.5 writes it. The
    // ratio is tested only when the command is applied, so later HP changes have no effect until
    // the next application.
    if ((c.Arg(3) > 0 && ratio > c.Arg(3)) || (c.Arg(4) > 0 && ratio < c.Arg(4))) {
        value = 0;
        return;
    }
    SetOrAdd(value, c.Arg(0), c.Arg(1));
    CapAt(value, c.Arg(2));
}

// The three arguments from modeArg on are the mode, the count mode and the cap.
void WriteScaled(const CommandContext& c, float& value, float amount, std::size_t modeArg) {
    SetOrAdd(value, amount, c.Arg(modeArg));
    // A count replaces what SetOrAdd has just written, so counted values follow the number of
    // units and do not stack. An amount of 0.1 with 4 units gives 0.4, which a cap of 0.3 then
    // lowers to 0.3.
    if (auto count = CountUnits(c.Int(modeArg + 1))) value = amount * *count;
    CapAt(value, c.Arg(modeArg + 2));
}

// Arguments: mode, threshold, combat scale, flat combat, divisor term. Damage taken fills the gate.
void WriteAnger(const CommandContext& c) {
    auto& buff = c.buff;
    // The first application finds a threshold of 0, so it only arms the gate and writes no bonus.
    // With a threshold of 100, an application at progress 60 returns and keeps the progress, while
    // one at 100 writes the three bonuses and starts the gate again from 0.
    if (buff.AngerData.threshold > 0) {
        if (buff.AngerData.progress < buff.AngerData.threshold) return;
        float mode = c.Arg(0) == 1 ? 1 : 0;
        SetOrAdd(buff.CombatScaleBuffByAnger, c.Arg(2), mode);
        SetOrAdd(buff.CombatBuffByAnger, c.Arg(3), mode);
        SetOrAdd(buff.DamageTakenScaleBuffByAnger, c.Arg(4), mode);
    }
    buff.AngerData = {c.Arg(1), 0};
}

// Arguments: 1 for output or 2 for damage taken, bonus, race, city, weapon, body size.
void WriteUnitBonus(const CommandContext& c) {
    if (c.Int(0) != 1 && c.Int(0) != 2) return;
    auto& bonuses = c.Int(0) == 1 ? c.buff.DmgOutputUnitConditionDic : c.buff.DmgTakenUnitConditionDic;
    std::size_t arg = 2;
    for (auto attribute : {EUnitAttribute::Race, EUnitAttribute::City, EUnitAttribute::Weapon, EUnitAttribute::BodySize}) {
        // An attribute argument of 0 or less sets no condition. With bonus 0.2, race 3 and weapon
        // 2, the map gets Race 3 and Weapon 2 at 0.2 each. A repeated application overwrites these
        // entries and does not add to them.
        if (c.Arg(arg) > 0) bonuses[attribute][c.Int(arg)] = c.Arg(1);
        // Advances for skipped attributes too, because each attribute has a fixed argument
        // position.
        ++arg;
    }
}

// Arguments: 1 for output or 2 for damage taken, bonus, positive flag, three content types.
void WriteCommandBonus(const CommandContext& c) {
    if (c.Int(0) != 1 && c.Int(0) != 2) return;
    auto& bonuses = c.Int(0) == 1 ? c.buff.DmgOutputCommandConditionDic : c.buff.DmgTakenCommandConditionDic;
    // The listed types share one sign and one rate, and a type that already has an entry gets the
    // new one.
    for (auto type : c.List<CommandContentType>(3, 5)) bonuses[type] = {c.Arg(2) == 1, c.Arg(1)};
}

// Arguments: content type, critical flag, hit flag.
template <class F> void WriteChecks(const CommandContext& c, F writeRest) {
    // Fills the part that both kinds of check have in common and leaves the rest to writeRest. The
    // two flags are independent, so one command can write the critical check, the hit check, both
    // or neither.
    auto write = [&](ConditionalCommandCheckData& check) {
        // Content type 0 turns the check off, which forces the result whatever the other side
        // carries.
        check.needCheck = c.Int(0) > 0;
        check.commandLimitList = {CommandContentType(c.Int(0))};
        writeRest(check);
    };
    if (c.Arg(1) == 1) write(c.buff.MustCritCheckData);
    if (c.Arg(2) == 1) write(c.buff.MustHitCheckData);
}

// Further argument: positive flag.
void WriteConditionalTrigger(const CommandContext& c) {
    WriteChecks(c, [&](auto& check) {
        // Here the sign of the buff that holds the command matters too, and argument 3 says which
        // sign is wanted.
        check.considerPositive = true;
        check.checkPositive = c.Arg(3) == 1;
    });
}

// Further arguments: damage-taken bonus, three weapons.
void WriteConditionalWeakness(const CommandContext& c) {
    auto weapons = c.List<EWeapon>(4, 6);
    WriteChecks(c, [&](auto& check) {
        check.considerPositive = false;
        check.weaponLimitList = weapons;
    });
    // Without a positive damage bonus the command consists of the checks alone.
    if (c.Arg(3) <= 0) return;
    c.buff.MustCritCheckData.needCheck = c.Int(0) == 0;
    c.buff.DmgTakenWeaponLimitList = weapons;
    c.buff.DmgTakenCommandConditionDic[CommandContentType(c.Int(0))] = {false, c.Arg(3)};
}

// Returns false if the command is not one that only writes values.
bool WriteValues(const CommandContext& c) {
    // Handles the commands whose whole effect is a value stored in the buff. Fields written
    // through SetOrAdd can stack when the command is applied again; plain assignments just repeat
    // the same value.
    auto& buff = c.buff;
    auto& a = c.command->commandArgs;
    using enum CommandContentType;
    switch (c.command->commandType) {
        case MoveSpeed: SetOrAdd(buff.MoveSpeedBuff, a[0], a[1]); break;
        case AttackSpeed: WriteAttackSpeed(c); break;
        case DamageTaken:
            SetOrAdd(buff.DamageTakenBuff, a[0], a[1]);
            // The critical variant has its own amount but shares the mode in argument 1.
            SetOrAdd(buff.DamageTakenBuffWhileCrit, a[2], a[1]);
            break;
        case DamageOutput: WriteScaled(c, buff.DamageOutputBuff, a[0], 1); break;
        case CombatPower:
            WriteScaled(c, buff.CombatScaleBuff, a[0], 2);
            WriteScaled(c, buff.CombatBuff, a[1], 2);
            break;
        case CriticalHit:
            // Only the rate and the scale follow the mode in argument 5; the forced-critical
            // limits are replaced each time.
            SetOrAdd(buff.CriticalRateBuff, a[0], a[5]);
            SetOrAdd(buff.CriticalScaleBuff, a[1], a[5]);
            buff.MustCritFloor = a[2];
            buff.MustCritCeil = a[3];
            buff.MustCritSkillGroup = c.Int(4);
            break;
        case DodgeRate:
            buff.DodgeRateBuff = a[0];
            buff.IsMustDodge = a[1] == 1;
            break;
        case HitChance: buff.HitRateBuff = a[0]; break;
        case HealMultiplier:
            buff.HealOutputBuff = a[0];
            buff.HealTakenBuff = a[1];
            break;
        case MaxHpAdjust:
            buff.HpScaleBuff = a[0];
            buff.HpBuff = a[1];
            break;
        case LifeSteal:
            buff.LifeStealRateBuff = a[0];
            // A negative group becomes 0, which stands for any skill.
            buff.LifeStealBySkill = std::max(c.Int(1), 0);
            // Cleared first, so that a command without a condition leaves none behind from an
            // earlier write.
            buff.LifeStealByCommand = {};
            if (a[2] > 0) buff.LifeStealByCommand = {CommandContentType(c.Int(2)), c.Int(3)};
            break;
        case ImmuneEffect:
            buff.IsImmuneNegativeBuff = a[0] == 1;
            // One argument selects between the two immunities, 1 for damage and 2 for critical
            // hits, so a single command cannot grant both.
            buff.IsImmuneDamage = a[1] == 1;
            buff.IsImmuneCrit = a[1] == 2;
            buff.ImmuneCommandTypeList = c.List<CommandContentType>(2, 6);
            break;
        case DamageTransfer:
            // Without another unit there is nobody to take the damage, so the buff's transfer
            // fields stay as they are.
            if (!c.other) break;
            buff.TransferDamageTarget = c.other;
            buff.TransferDamageRate = a[0];
            buff.TransferDamageReduction = a[1];
            break;
        case CounterStrike:
            buff.DamageReturningBuff = a[0];
            buff.CounterStrikeSkill = c.Int(1);
            break;
        case DamageCutShield:
            buff.DamageCutBuff = a[0];
            buff.DamageCutTimes = c.Int(1);
            // The cache carries this buff's uid, by which RemoveCommandProccess later tells
            // whether the shield on show belongs to the ending buff. A newer shield replaces the
            // older one in the cache.
            c.owner.BuffControllerSystem->UpdateBuffCache({buff.BuffUid, a[0], c.Int(1)});
            break;
        case Silence: buff.IsSilenced = true; break;
        case SkillDataChange:
            GameTable::Skill->GetGroup(c.Int(0));  // throws for an unknown group
            // WithTimeBonus reads the seconds and ExtraSkillRange the range, both by skill group.
            buff.SkillExtraTimeData = {c.Int(0), c.Int(1)};
            buff.SkillExtraRangeData = {c.Int(0), c.Int(2)};
            break;
        case GetHpWhileCrit: buff.GetHpWhileCritRateBuff = a[0]; break;
        case GetSkillCounterWhileCrit: buff.ExtraSkillCounterWhileCrit = ToInt(RoundDown(a[0])); break;
        case PowerUpWhileHurted: WriteAnger(c); break;
        case ManaAcceleration: buff.ExtraManaGeneratingSpeed = a[0]; break;
        case DamageOutputByType: WriteUnitBonus(c); break;
        case ConditionalBonusRate: WriteCommandBonus(c); break;
        case ConditionalInvincible: buff.InvincibleData = {true, c.List<EWeapon>(0, 5)}; break;
        case ConditionalTrigger: WriteConditionalTrigger(c); break;
        case Mark:
            if (a[0] != 0) buff.MarkId = c.Int(0);
            break;
        case ConditionalTenacity: buff.ConditionalTenacityData = {a[1], c.List<CommandContentType>(2, 5)}; break;
        case ConditionalWeakness: WriteConditionalWeakness(c); break;
        case CounterOutput: SetOrAdd(buff.DamageCounterOutputBuff, a[0], a[1]); break;
        case CounterTaken: SetOrAdd(buff.DamageCounterTakenBuff, a[0], a[1]); break;
        // Types without a case here go on to ApplyBuffAction, so a new one that only writes values
        // needs its own case.
        default: return false;
    }
    return true;
}

}  // namespace

void BuffBase::ApplyCommandContent(BattleUnitBase& owner, BattleUnitBase* other, const Shared<CommandRuntimeInfo>& command,
                                   const SkillData* triggerSkill) {
    auto& container = *owner.BuffControllerSystem;
    // Worked out afresh on each application, so a command that was denied once can take hold
    // later, after the immunity has gone.
    command->IsDenied = container.CheckCommandIsImmune(command->commandType, IsPositiveSource(triggerSkill));
    if (command->IsDenied) {
        container.OnBuffImmuned(owner, *this);
        return;
    }
    // Unlike a denial, a missing unit group leaves IsDenied false and reports nothing.
    if (!command->requireUnitGroupList.empty() && !DeckHasAnyGroup(command->requireUnitGroupList)) return;
    owner.PlayCommandTriggerEffect(command->triggerEffect);

    CommandContext context{*this, owner, other, command, triggerSkill};
    if (!WriteValues(context)) ApplyBuffAction(context);
}

}  // namespace game
