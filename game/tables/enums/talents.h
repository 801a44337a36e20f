// The skill tree, and the buffs of the temple.
#pragma once
#include "game/common.h"
#include "runtime/base/enumeration.h"

namespace game {

ENUM(ESkillTreeType, Offense = 1, Defense)
ENUM(ESkillTreeNodeType, Normal = 1, Center)
ENUM(ESkillTreeBuffType, None, Attack, Hp, AttackSpeed, MoveSpeed, CriticalDamage)
ENUM(ETempleBuffColor, White = 1, Green, Blue, Orange, Purple)
ENUM(ETempleBuffType, Attack = 1, Defense, Special)

}  // namespace game
