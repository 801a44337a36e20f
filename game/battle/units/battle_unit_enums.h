// State keys, status conditions, animations and event bus keys of battle units.
#pragma once
#include "game/battle/forward.h"
#include "runtime/base/enumeration.h"

namespace game {

ENUM(EBattleState, Default, Summon, Idle, Chase, Skill, Fallback, Dead, Condition, Cancel, Walk)
ENUM(EStatusCondition, Default, Stun, KnockBack, KnockUp)
ENUM(EAnimatorMotion, Summon, Battle, Move01, Attack, Shoot01, Shoot02, Shoot02Part2, Win, Death, CastleBroken, Condition)

// Event arguments, by the type to pass to EventArguments::Get:
//   EnemyUnitDead, PlayerUnitDead   BattleSquad
//   RecordDamageOutput              UnitRef invoker (may be null), UnitRef target, SkillOutputResult
//   CaptainUnitSpawn                int unit id, int object id, BattleCampInfo
//   UnitDeadEffectEnd               int object id, Vector3 position
ENUM(EBattleUnitEvent, EnemyUnitDead, PlayerUnitDead, RecordDamageOutput, CaptainUnitSpawn, UnitDeadEffectEnd)

}  // namespace game
