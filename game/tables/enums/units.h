// Unit classifications, with the message ids of their display names.
#pragma once
#include "framework/core/utils/enum_utils.h"
#include "framework/ui/controls/text/value_attributes.h"
#include "game/common.h"

namespace game {

// Numbers run from Hero at 1 to PhantomBeast at 11. The attributes are message keys and must stay
// text: Castle, Tower and PhantomBeast have keys such as bat_124 that are no numbers. Castle and
// Tower are also members of EBattleUnitType, but with other values: Castle is 9 here and the bit 2
// there, so one enum can't be cast to the other. Races are plain numbers and can't be combined as
// masks.
ENUM(ERace, Hero = 1, Human, Beast, Undead, Machine, Energy, Dragon, Devil, Castle, Tower, PhantomBeast)
ATTRIBUTES(ERace, StringAttribute, {Hero, "1300"}, {Human, "1219"}, {Beast, "1220"}, {Undead, "1221"}, {Machine, "1222"},
           {Energy, "1223"}, {Dragon, "1224"}, {Devil, "1225"}, {Castle, "bat_124"}, {Tower, "bat_125"}, {PhantomBeast, "tip_40"})

ENUM(ECity, All, Lancelot, Gille, Eden, Crownlands, Lionheart)

ENUM(EWeapon, Normal = 1, Melee, Ranged, Magic)
ATTRIBUTES(EWeapon, StringAttribute, {Normal, "1272"}, {Melee, "1210"}, {Ranged, "1211"}, {Magic, "1212"})

ENUM(EJob, Tank = 1, Melee, Ranged, Magic, Support)

ENUM(EBodySize, Small = 1, Medium, Large, Gigantic)
ATTRIBUTES(EBodySize, StringAttribute, {Small, "1226"}, {Medium, "1227"}, {Large, "1228"}, {Gigantic, ""})

ENUM(EAttackSpeed, Fast = 1, Normal, Slow)
ENUM(ESearchMethod, Universal, Building)

// Bit flags, and masks that combine them.
ENUM(EBattleUnitType, All = -1, Castle = 2, Tower = 4, Hero = 8, Warrior = 16, UnMovableUnit = 32, UnMovableWorldBoss = 64,
     MovableWorldBoss = 128, Building = Castle | Tower, UnMovable = UnMovableUnit | UnMovableWorldBoss,
     FinalTarget = Castle | UnMovableWorldBoss | MovableWorldBoss)

ENUM(EBuildingType, None, Taxation, Mine, Farmland, Sawmill, Barrack, Blacksmith, Collab = 9)

}  // namespace game
