// Triggers, targets and effects of buff commands.
#pragma once
#include "game/common.h"
#include "runtime/base/enumeration.h"

namespace game {

// Numbers follow from position: NoneCondition is 0, Permanent is 1 and so on up to
// UltimateSkillAttack at 17. Test4 holds number 12, so removing it would move BuildingDestoyed
// from 13 to 12 and shift the triggers after it. Add new triggers at the end for the same reason.
// NoneCondition is also what a zero-initialized trigger holds, which is different from Permanent.
ENUM(CommandTriggerType, NoneCondition, Permanent, Attack, BeAttacked, Heal, BeHealed, BeKilled, Kill, AnyUnitDead, EnemyDead,
     AllieDead, OnDamaged, Test4, BuildingDestoyed, OnGetCritHit, EverySeconds, AdvanceSkillAttack,
     UltimateSkillAttack)  // i.e. ally, destroyed

ENUM(CommandTargetType, None, Owner, They, AllFriendsOfOwner, AllEnemiesOfOwner)

ENUM(CommandContentType, None, MoveSpeed = 1001, AttackSpeed, DamageTaken, DamageOutput, CombatPower, CriticalHit, DodgeRate,
     HitChance, HealMultiplier, HpAdjust, MaxHpAdjust, LifeSteal, DOT, RemoveEffect, ImmuneEffect, Polymorph, Summon, Taunt,
     DamageTransfer, CounterStrike, DamageCutShield, Stun, KnockBack = 1024, Camouflage, Silence = 1028, SkillDataChange, Root,
     GetHpWhileCrit = 1032, GetSkillCounterWhileCrit, PowerUpWhileHurted, SkillReset, ManaAcceleration, Explosion,
     DamageOutputByType = 1039, TriggerSkill, ConditionalBonusRate, ConditionalInvincible, ConditionalInstantKill,
     ConditionalTrigger, Rebellion, SuspendTime, Banishing, AdjustUltCounter, Mark, MarkTrigger, Knockup, ConditionalTenacity,
     ConditionalWeakness, CounterOutput, CounterTaken)

}  // namespace game
