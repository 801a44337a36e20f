// Skill kinds, targeting methods, styles and spread methods.
#pragma once
#include "game/common.h"
#include "runtime/base/enumeration.h"

namespace game {

// Basic is 0, so a zero-initialized flag already means a basic skill; there is no None to mark a
// missing value. The same holds for Auto, AttackTarget and the other first members here, except in
// ESkillAttribute.
ENUM(ESkillFlag, Basic, Advance, Super)
ENUM(ESkillCameraType, Auto, Near, Middle, Far)
ENUM(ESkillTargetMethod, AttackTarget, Self, RandomEnemy, HighestAttackEnemy, LowestHPPercentFriend, RandomFriend,
     LowestHPPercentEnemy, EnemyInRange, FriendInRange, RandomMultiEnemy, RandomMultiFriend)
ENUM(ESkillStyle, Basic, Undefine, Shoot, Throw, Linear, Chain, Fall, Dash, Teleportation)  // i.e. undefined
ENUM(ESkillSpreadMethod, SkillTargetOnly, FriendsWithinApplyRange, EnemiesWithinApplyRange)
ENUM(ESkillAttribute, None, Melee, Ranged, Magic, Support)

}  // namespace game
