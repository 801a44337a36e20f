// What buffs add to a unit, in battle and on the cards that show it.
#pragma once
#include "game/common.h"

namespace game {

struct BuffData;
struct CommandDetailInfo;

// The numbers that every formula reads. A unit's buffs are added up into one of these.
struct IBuff {
    float CombatScaleBuff = 0;  // added to the unit's own multiplier; so is HpScaleBuff
    float HealOutputBuff = 0, HealTakenBuff = 0;
    float DamageOutputBuff = 0, DamageTakenBuff = 0;
    float DamageTakenBuffWhileCrit = 0;
    float DamageCounterOutputBuff = 0, DamageCounterTakenBuff = 0;  // where one weapon has the advantage over the other
    float HpScaleBuff = 0;
    float CombatBuff = 0, HpBuff = 0;
    float MoveSpeedBuff = 0;
    float AttackDurationBuff = 0;  // a speed in spite of its name
    float CriticalRateBuff = 0, CriticalScaleBuff = 0;
    float HitRateBuff = 0, DodgeRateBuff = 0;
    float LifeStealRateBuff = 0;                              // the share of damage dealt that comes back as health
    float GetHpWhileCritRateBuff = 0;                         // the same for critical hits
    float CombatScaleBuffByAnger = 0, CombatBuffByAnger = 0;  // while the unit is hurt
    float DamageTakenScaleBuffByAnger = 0;
    float DamageReturningBuff = 0;  // the share of damage taken that the attacker gets back

    IBuff& operator+=(const IBuff& other);
    bool operator==(const IBuff&) const = default;
};
inline constexpr IBuff NoBuff;

// What a row of the buff table adds to a card that is shown outside of battles: of its commands those count that always hold,
// against everybody.
struct BuffUiBase : IBuff {
    void SetBySkill(int buffTableIndex);  // throws if there is no such row
    void SetByCustomBuffData(const BuffData& sourceBuff);

private:
    void ApplyCommandContent(const CommandDetailInfo& command);
};

}  // namespace game
