// Tooltip topics.
#pragma once
#include "game/common.h"
#include "runtime/base/enumeration.h"

namespace game {

// Topics are numbered in blocks, such as 50 to 56 for buildings, 60 to 63 for weapon types and 70
// to 73 for sizes. A topic added inside a block shifts those after it up to the next explicit
// value.
ENUM(ETipMessage, CombatPower, Security, Prosperity, Armory, PVP_Score, Challenge, Tower, Building_Money = 50, Building_Rock,
     Building_Food, Building_Wood, Building_Troop, Building_Weapon, Building_Collab, WeaponType_Normal = 60, WeaponType_Melee,
     WeaponType_Ranged, WeaponType_Magic, Size_Small = 70, Size_Medium, Size_Big, Size_Gigantic, Stats_Hp = 80, Stats_Atk,
     Stats_AS, Stats_MS, Stats_Cri, Race_Hero = 90, Race_Humanoid, Race_Beast, Race_Undead, Race_Machine, Race_Energy,
     Race_Dragon, Race_Demon, Race_Fantasy, WorldWar_OutPut = 106, Hero_SP, Leaderboard_CombatPower = 120, Leaderboard_PVP)

}  // namespace game
