// Quest types, battle modes and star conditions.
#pragma once
#include "game/common.h"
#include "runtime/base/enumeration.h"

namespace game {

// Numbering starts at 1, so a zero-initialized value matches no type. Explicit values leave gaps:
// WorldWarPVP is 19 and Memoir is 22. A variable can hold an unlisted number, which error texts
// print as is, such as type=77.
ENUM(EQuestType, AreaMapStage = 1, VipBoss, Guild, Temple, PVP, Money, EXP, Material, Building, WorldWar, WorldBossA, EvEArena,
     SoldierWar, ChickenRacing, Tower, Relic, Bow, ChickenBurn, WorldWarPVP, Memoir = 22, ClanBoss, WorldBossB, WorldBossC,
     Collab = 30, ARPG = 99)
ENUM(EBattleMode, Offense, Defense)
ENUM(EAreaRewardType, None, NewHero, NewTroop, UpgradeTroop, NewSystem)
ENUM(EQuestCondition, TimeAttack = 1, KillEnemy, DestroyBuilding, ProtectBuilding, DestroyParts, HeroDeadCount,
     TankHeroConstrain = 11, MeleeHeroConstrain, RangeHeroConstrain, MagicHeroConstrain, HealHeroConstrain)

}  // namespace game
