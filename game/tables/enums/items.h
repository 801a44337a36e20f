#pragma once
#include "framework/core/utils/enum_utils.h"
#include "framework/ui/controls/text/value_attributes.h"
#include "game/common.h"

namespace game {

ENUM(EItemType, None, HeroFragment = 4, Resource, Bag, Present, Card_Resource, Card_Building, Card_Soldier, Card_Timelimit, Coin,
     Energy, Exp, SoldierType, Melee = 22, Ranged, Magic, Other = 26, CardFragment, KnightSoul, HeroSoul)

// Item ids of the currencies.
struct Currency {
    enum : int { Money = 101, FreeDiamond, Diamond, Ore, Food, Wood, Rock, Energy, Exp, HeroExp };
};

// The tabs of the lord's items, with their titles.
ENUM(ELordItemGroup, None, Coin, HeroFragment, Resource)
ATTRIBUTES(ELordItemGroup, StringAttribute, {Coin, "1597"}, {HeroFragment, "1596"}, {Resource, "1595"})

}  // namespace game
