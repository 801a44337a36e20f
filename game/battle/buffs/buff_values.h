// The stat modifiers that buffs give a unit, in battle and on card screens.
#pragma once
#include "game/common.h"

namespace game {

// The modifiers that the combat formulas read. A unit's buffs are summed into one of these.
struct IBuff {
    float CombatScaleBuff = 0;  // added to the unit's own multiplier; so is HpScaleBuff
    float HealOutputBuff = 0, HealTakenBuff = 0;
    float DamageOutputBuff = 0, DamageTakenBuff = 0;
    float DamageTakenBuffWhileCrit = 0;
    float DamageCounterOutputBuff = 0, DamageCounterTakenBuff = 0;  // apply when one weapon type counters the other
    float HpScaleBuff = 0;
    float CombatBuff = 0, HpBuff = 0;
    float MoveSpeedBuff = 0;
    float AttackDurationBuff = 0;  // an attack speed bonus, despite its name
    float CriticalRateBuff = 0, CriticalScaleBuff = 0;
    float HitRateBuff = 0, DodgeRateBuff = 0;
    float LifeStealRateBuff = 0;                              // fraction of damage dealt that is restored as HP
    float GetHpWhileCritRateBuff = 0;                         // the same for critical hits
    float CombatScaleBuffByAnger = 0, CombatBuffByAnger = 0;  // while the unit is hurt
    float DamageTakenScaleBuffByAnger = 0;
    float DamageReturningBuff = 0;  // fraction of damage taken that is reflected to the attacker

    IBuff& operator+=(const IBuff& other);
    bool operator==(const IBuff&) const = default;
};
inline constexpr IBuff NoBuff;

// The modifiers of a buff row for cards shown outside battle. Only permanent commands without a unit filter
// count.
struct BuffUiBase : IBuff {
    void SetBySkill(int buffTableIndex);  // throws if there is no such row
    void SetByCustomBuffData(const BuffData& sourceBuff);

private:
    void ApplyCommandContent(const CommandDetailInfo& command);
};

}  // namespace game
