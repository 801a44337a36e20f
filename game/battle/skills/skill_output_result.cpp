/*
 * Resolves one hit or heal between two units and applies its side effects. ResolveHit hands both
 * units to a HitResolver, which rolls hit and critical, computes the output and, for damage, goes
 * on to transfer, life steal, critical heal, returned damage, counter strikes, anger and skill
 * charge. Those steps run in a fixed order, since the transfer lowers the output that later ones
 * read. The side effects change health at once, whereas the output itself is only returned in the
 * result for the caller to apply.
 */
#include "game/battle/skills/skill_output_result.h"

#include "game/battle/buffs/battle_buff_manager.h"
#include "game/battle/buffs/buff_controller.h"
#include "game/battle/effects/battle_resource_library.h"
#include "game/battle/skills/skill_controller.h"
#include "game/battle/units/battle_unit_base.h"
#include "game/ui/common/tutorial_manager.h"

namespace game {
namespace {

constexpr std::string_view minimumHitRate = "103", maximumDamageReduction = "96";  // parameter ids

bool AllowsWeapon(const std::vector<EWeapon>& limit, EWeapon weapon) {
    return limit.empty() || std::ranges::count(limit, weapon);
}

int AttributeOf(const BattleUnitData& unit, EUnitAttribute attribute) {
    switch (attribute) {
        case EUnitAttribute::Race: return int(unit.Race);
        case EUnitAttribute::City: return int(unit.City);
        case EUnitAttribute::Weapon: return int(unit.Weapon);
        case EUnitAttribute::BodySize: return int(unit.BodySize);
    }
    return 0;
}

// Adds up the bonuses whose attribute value fits the other unit. A buff with 0.25 for its race and
// 0.5 for its weapon gives 0.75 if both match.
float SumUnitBonuses(const BuffController::Buffs& buffs, BuffBase::UnitBonuses BuffBase::* bonuses, const BattleUnitData& other) {
    float sum = 0;
    for (auto& buff : buffs)
        for (auto& [attribute, byValue] : (*buff).*bonuses)
            if (auto* bonus = byValue.Find(AttributeOf(other, attribute))) sum += *bonus;
    return sum;
}

void AddCommandBonuses(float& sum, const BuffBase::CommandBonuses& bonuses, const BuffController::Buffs& otherBuffs) {
    if (bonuses.empty()) return;
    for (auto& other : otherBuffs)
        for (auto& command : other->Commands()) {
            auto* bonus = command->IsDenied ? nullptr : bonuses.Find(command->commandType);
            // Counted per command, so two buffs with the same command add the rate twice. The
            // buff's sign has to match the bonus, and denied commands were ruled out above.
            if (bonus && bonus->positive == other->IsPositive && other->IsValid) sum += bonus->rate;
        }
}

// The arithmetic of one hit. All of it is single precision, in the order written.
class HitResolver {
public:
    HitResolver(SkillOutputResult& result, BattleUnitBase& caster, BattleUnitBase& target, const SkillData& skill)
        : result(result),
          caster(caster),
          target(target),
          skill(skill),
          casterBuffs(caster.BuffControllerSystem->BuffList()),
          targetBuffs(target.BuffControllerSystem->BuffList()),
          casterSum(caster.FinalStats().Buff),
          targetSum(target.FinalStats().Buff),
          takenBase(targetSum.DamageTakenBuff) {}

    void Resolve(float hpOutputScale) {
        // A skill without a positive damage multiplier is a heal, which cannot miss or be
        // critical.
        result.DamageType = skill.DamageMultiplier > 0;
        result.IsHitted = !result.DamageType || RollHit();
        result.CriticalHit = result.DamageType && result.IsHitted && RollCritical();
        float counterBonus = CounterBonus();
        result.IsCounter = counterBonus > 1;
        auto& shield = target.BuffControllerSystem->BuffCache();
        result.IsDamageCut = shield.DamageCutTimes >= 1 && result.DamageType && result.IsHitted;
        if (result.IsHitted) result.Output = Output(counterBonus, result.IsDamageCut ? shield.DamageCutValue : 0, hpOutputScale);
        if (!result.DamageType) return;

        TransferDamage();
        StealLife();
        HealOnCriticalHit();
        bool isLocked = TargetHas(&BuffBase::LockCounterStrike);
        ReturnDamage(isLocked);
        if (!isLocked) StrikeBack();
        BuildAnger();
        ChargeSkillsOnCriticalHit();
    }

private:
    EWeapon CasterWeapon() const { return caster.UnitData()->Weapon; }

    bool TargetHas(bool BuffBase::* flag) const {
        return std::ranges::any_of(targetBuffs, [=](auto& buff) { return (*buff).*flag; });
    }

    bool Passes(const ConditionalCommandCheckData& check, const BuffBase& other) const {
        if (!check.needCheck) return true;
        if (check.considerPositive && check.checkPositive != other.IsPositive) return false;
        // An empty command list matches nothing, while an empty weapon list admits every weapon.
        // The weapon is the caster's, even for a check on the target's buff.
        return std::ranges::any_of(check.commandLimitList, [&](auto type) { return other.HasAcceptedCommand(type); }) &&
               AllowsWeapon(check.weaponLimitList, CasterWeapon());
    }

    // Whether the condition of either side's buff is met by the other side's, for some buff of the target.
    bool IsForced(ConditionalCommandCheckData BuffBase::* check, const BuffBase& casterBuff) const {
        return std::ranges::any_of(targetBuffs, [&](auto& targetBuff) {
            return Passes((*targetBuff).*check, casterBuff) || Passes(casterBuff.*check, *targetBuff);
        });
    }

    bool RollHit() const {
        // The first buff with either flag decides, and must-hit wins if one buff has both.
        for (auto& buff : targetBuffs)
            if (buff->IsMustHitted || buff->IsMustDodge) return buff->IsMustHitted;
        for (auto& buff : casterBuffs)
            if (IsForced(&BuffBase::MustHitCheckData, *buff)) return true;
        // A hit bonus of 0.25 against a dodge bonus of 0.75 gives 0.5, which is rolled unless the
        // minimum rate is higher. At 1 or more nothing is rolled.
        float rate = 1 + casterSum.HitRateBuff - targetSum.DodgeRateBuff;
        return rate >= 1 || RollProbability(std::max(rate, Game::GetParameterTableValue(minimumHitRate)));
    }

    bool RollCritical() const {
        // Immunity comes before the guaranteed criticals, so it beats them all.
        if (TargetHas(&BuffBase::IsImmuneCrit)) return false;
        float hpRatio = target.HpInfo().Hp / target.HpInfo().HpMax;
        for (auto& buff : casterBuffs) {
            if (buff->MustCritSkillGroup != 0 && buff->MustCritSkillGroup == skill.SkillGroup) return true;
            // With a floor of 0.25 a target at 20 of 100 health is hit critically, with a ceiling
            // of 0.75 one at 80. A ceiling of 0 is off. The ratio is taken before this hit's
            // damage.
            if (hpRatio <= buff->MustCritFloor || (buff->MustCritCeil > 0 && hpRatio >= buff->MustCritCeil)) return true;
            if (IsForced(&BuffBase::MustCritCheckData, *buff)) return true;
        }
        float rate = caster.FinalStats().CriticalRate;
        return rate >= 1 || (rate > 0 && RollProbability(rate));
    }

    // Melee beats ranged, ranged beats magic, magic beats melee.
    float CounterBonus() const {
        auto attacker = CasterWeapon(), defender = target.UnitData()->Weapon;
        const char* parameter = nullptr;
        if (attacker == EWeapon::Melee && defender == EWeapon::Ranged) parameter = "COUNTER_MULTIPLY_1";
        if (attacker == EWeapon::Ranged && defender == EWeapon::Magic) parameter = "COUNTER_MULTIPLY_2";
        if (attacker == EWeapon::Magic && defender == EWeapon::Melee) parameter = "COUNTER_MULTIPLY_3";
        if (!parameter) return 1;
        float base = Game::GetParameterTableValue(parameter);
        // Held at 1 or above, so debuffs can cancel the advantage but not reverse it: 1.25 - 0.5
        // becomes 1, and Resolve then reports no counter.
        return std::max(base + casterSum.DamageCounterOutputBuff + targetSum.DamageCounterTakenBuff, 1.f);
    }

    // With Combat 100, a multiplier of 1.5, a critical scale of 2, bonuses of 0.5 for output and
    // -0.5 for damage taken and a transfer rate of 0.1, a hit goes 150, 300, 225, 22.5 and ends as
    // 23.
    int Output(float counterBonus, float cut, float hpOutputScale) const {
        float value = caster.FinalStats().Combat * (result.DamageType ? skill.DamageMultiplier : skill.HealMultiplier);
        if (result.DamageType) {
            if (TargetHas(&BuffBase::IsImmuneDamage) || target.BuffControllerSystem->IsInvincibleTo(CasterWeapon())) return 0;
            float criticalScale = caster.FinalStats().CriticalScale + targetSum.DamageTakenBuffWhileCrit;
            // A scale of 1 or less is ignored, so a critical hit is not weaker than a normal one.
            if (result.CriticalHit && criticalScale > 1) value *= criticalScale;
            value *= (OutputBonus() + 1) * (TakenBonus() + 1) * counterBonus * (1 - cut);
        } else {
            value *= (casterSum.HealOutputBuff + 1) * (targetSum.HealTakenBuff + 1);
            value = std::clamp(value, 0.f, std::numeric_limits<float>::max());
        }
        value *= DamageTransferRate();  // heals too
        if (TutorialManager::IsRunning()) return 0;
        return ToInt(std::ceil(value * hpOutputScale));
    }

    // Not clamped: a sum below -1 heals the target.
    float OutputBonus() const {
        float byCommand = 0;
        for (auto& buff : casterBuffs) AddCommandBonuses(byCommand, buff->DmgOutputCommandConditionDic, targetBuffs);
        float byUnit = SumUnitBonuses(casterBuffs, &BuffBase::DmgOutputUnitConditionDic, *target.UnitData());
        return casterSum.DamageOutputBuff + byUnit + byCommand;
    }

    float TakenBonus() const {
        float byCommand = 0;
        for (auto& buff : targetBuffs)
            if (AllowsWeapon(buff->DmgTakenWeaponLimitList, CasterWeapon()))
                AddCommandBonuses(byCommand, buff->DmgTakenCommandConditionDic, casterBuffs);
        float byUnit = SumUnitBonuses(targetBuffs, &BuffBase::DmgTakenUnitConditionDic, *caster.UnitData());
        // With a floor of -0.75, a sum of -1.5 still lets a quarter of the damage through.
        return std::max(targetSum.DamageTakenBuff + byUnit + byCommand, DamageTakenFloor());
    }

    void TransferDamage() {
        std::int64_t moved = 0;
        for (auto& buff : targetBuffs) {
            auto& receiver = buff->TransferDamageTarget;
            if (!IsInBattle(receiver) || receiver.get() == &target || buff->TransferDamageRate <= 0) continue;
            // Every share is taken from the full output, which is lowered after the loop. For 100
            // damage, a rate of 0.5 and a reduction of 0.5, the receiver loses 25 but the target
            // is spared 50, leaving 50.
            float share = buff->TransferDamageRate * float(result.Output);
            receiver->ApplyHpChange(true, -float(ToInt(share * (1 - buff->TransferDamageReduction))), &caster);
            moved += ToInt(share);
        }
        result.Output = ToInt(double(result.Output - moved));
    }

    void HealCaster(float amount) {
        float healTaken = std::max(casterSum.HealTakenBuff + 1, 0.f);
        // Rounded up before the modifiers, not after: 10.25 becomes 11 and, at a heal bonus of
        // 0.5, 16.5. A bonus below -1 heals nothing instead of hurting.
        caster.ApplyHpChange(false, (healTaken * float(ToInt(std::ceil(amount)))) * HealTransferRate(), &caster);
    }

    bool MeetsLifeStealCondition(const BuffBase& buff) const {
        if (buff.LifeStealBySkill != 0 && buff.LifeStealBySkill != skill.SkillGroup) return false;
        auto [type, mode] = buff.LifeStealByCommand;
        if (type == CommandContentType::None) return true;
        auto& buffs = *target.BuffControllerSystem;
        // Mode 0 accepts either sign, mode 1 needs the command's tropism to be true, and other
        // modes need it to be false.
        return buffs.IsCommandActive(type) && (mode == 0 || buffs.GetCommandTriggerBuffTropism(type) == (mode == 1));
    }

    void StealLife() {
        // A separate heal for each buff, each rounded up: two rates of 0.25 on 10 damage heal 3 +
        // 3 before modifiers, not 5.
        for (auto& buff : casterBuffs)
            if (buff->LifeStealRateBuff > 0 && MeetsLifeStealCondition(*buff))
                HealCaster(buff->LifeStealRateBuff * float(result.Output));
    }

    void HealOnCriticalHit() {
        if (result.CriticalHit && casterSum.GetHpWhileCritRateBuff > 0)
            HealCaster(caster.HpInfo().HpMax * casterSum.GetHpWhileCritRateBuff);
    }

    // Takes the target's own damage modifiers out of what it sends back.
    float Divisor() const {
        // Damage of 150 at a bonus of 0.5 counts as 100 when it is sent back. A sum of zero or
        // less would divide by zero or flip the sign, so it counts as 1.
        float divisor = takenBase + 1 + targetSum.DamageTakenScaleBuffByAnger;
        return divisor > 0 ? divisor : 1;
    }

    // A negative rate heals the caster, even while counter strikes are locked.
    void ReturnDamage(bool isLocked) {
        float rate = targetSum.DamageReturningBuff;
        // At a divisor of 1, a rate of 0.5 on 100 damage costs the caster 50, while -0.5 gives it
        // 50 and is passed on as a heal.
        if (rate < 0 || (rate > 0 && !isLocked))
            caster.ApplyHpChange(rate > 0, -(rate * float(result.Output) / Divisor()), &target);
    }

    // Missed hits are struck back too.
    void StrikeBack() {
        if (target.Condition() != EStatusCondition::Default) return;
        for (auto& buff : targetBuffs) {
            if (buff->CounterStrikeSkill < 1) continue;
            auto& strike = *GameTable::SkillData(buff->CounterStrikeSkill);
            // Built from the target's own Combat and the strike's multiplier, so it does not
            // depend on how hard the hit was. No hit or critical roll is made.
            float damage = ((target.FinalStats().Combat * strike.DamageMultiplier) * DamageTransferRate()) / Divisor();
            caster.ApplyHpChange(true, -damage, &target);
            target.OnAssignSkillLaunched(buff->CounterStrikeSkill);
            if (!strike.InvokeVfxId.empty()) ShowCounterStrike(strike.InvokeVfxId);
        }
    }

    void ShowCounterStrike(const std::string& effectId) const {
        auto effect = Game::BattleResourceLibrary->GetOneShotVisualEffect(effectId);
        auto direction = caster.Position() - target.Position();
        effect->UpdateTransform(target.Position(), Quaternion::LookRotation(direction));
        effect->IgnoreTimeScale(false);
        effect->UpdateLayer(EGameLayer::Default);
        effect->LaunchEffect(caster.FinalStats().SkillMotionMultiplier);
    }

    void BuildAnger() {
        if (!result.IsHitted || result.Output < 1) return;
        // The list is a copy, but its entries point to the target's own buffs, so the progress
        // stays. Damage moved to other units is not counted.
        for (auto& buff : targetBuffs)
            if (buff->AngerData.threshold > 0) buff->AngerData.progress += float(result.Output);
    }

    void ChargeSkillsOnCriticalHit() {
        if (!result.CriticalHit || !caster.SkillController) return;
        for (auto& buff : casterBuffs)
            if (buff->ExtraSkillCounterWhileCrit >= 1)
                caster.SkillController->IncreaseAllSkillCounter(buff->ExtraSkillCounterWhileCrit);
    }

    SkillOutputResult& result;
    BattleUnitBase &caster, &target;
    const SkillData& skill;
    // The lists are copies, because a side effect can kill either unit. The sums are live.
    const BuffController::Buffs casterBuffs, targetBuffs;
    const IBuff &casterSum, &targetSum;
    // Copied before the side effects, because targetSum is live and Divisor is read after damage
    // has been moved.
    const float takenBase;
};

}  // namespace

SkillOutputResult SkillOutputResult::ResolveHit(BattleUnitBase* skillInvoker, BattleUnitBase* skillTarget,
                                                const SkillData& skillData, float hpOutputScale) {
    SkillOutputResult result;
    result.SkillFlag = skillData.SkillFlag;
    // Without both units in battle the result carries just the skill's flag, and no buff is read.
    if (IsInBattle(skillInvoker) && IsInBattle(skillTarget))
        HitResolver(result, *skillInvoker, *skillTarget, skillData).Resolve(hpOutputScale);
    return result;
}

SkillOutputResult::SkillOutputResult(BattleUnitBase* skillInvoker, BattleUnitBase* skillTarget, const SkillData& skillData,
                                     float hpOutputScale)
    : SkillOutputResult(ResolveHit(skillInvoker, skillTarget, skillData, hpOutputScale)) {}

// For a health change that is already known, without rolls or buffs. Rounding up takes 2.25 to 3
// and -2.25 to -2.
SkillOutputResult::SkillOutputResult(bool isDamageType, float directHpDelta)
    : DamageType(isDamageType), IsHitted(true), Output(ToInt(std::ceil(directHpDelta))) {}

float DamageTransferRate() { return Game::IsDamageDivide() ? 1 / Game::GetParameterTableValue("PVP_DAMAGE_DIVIDE") : 0.1f; }

float HealTransferRate() { return Game::IsDamageDivide() ? 1 / Game::GetParameterTableValue("PVP_HEAL_DIVIDE") : 1; }

float DamageTakenFloor() { return -Game::GetParameterTableValue(maximumDamageReduction); }

}  // namespace game
