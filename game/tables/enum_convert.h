// Conversions between the game's enumerations, and predicates on their values.
#pragma once
#include "game/common.h"
#include "game/tables/enums/items.h"
#include "game/tables/enums/missions.h"
#include "game/tables/enums/qualities.h"
#include "game/tables/enums/quests.h"
#include "game/tables/enums/tips.h"
#include "game/tables/enums/units.h"

namespace game {

ENUM(ECardFilter, All, Melee = 2, Ranged, Magic)
ENUM(EGachaItemQuality, Green, Blue, Orange, Purple, Golden, MaxValue)
ENUM(EWorldWar_BlockMainType, None = -1, Start, Normal, Resource = 3, Remains = 5, Wall = 99)
ENUM(EWorldWar_Camp, None, Lancelot, Lion, Eden, Gil)

// A value without a counterpart maps to a default; only the three weapon conversions log an error.
struct EnumConvert {
    static EItemType ToItemType(EWeapon weapon);
    static EWeapon ToWeapon(EItemType item);
    static EWeapon ToWeapon(ECardFilter filter);
    static ETipMessage ToTip(EWeapon weapon);
    static ETipMessage ToTip(EBodySize size);
    static ETipMessage ToTip(ERace race);
    static EGachaItemQuality ToGachaItemQuality(EQualityColor color);
    static EGachaItemQuality ToGachaItemQuality(EItemColor color);
    static EQualityColor ToQualityColor(EItemColor color);
    static ECareerQuestType ToCareerQuestType(EMainStoryDifficulty difficulty);

    // Unused interface (docs/architecture.md)
    static ETipMessage ToBuildingTip(EBuildingType building);
};

struct EQuestTypeExtension {
    static bool IsWorldBoss(EQuestType type);
    static bool IsResourceDungeon(EQuestType type);

    // Unused interface (docs/architecture.md)
    static bool IsWorldWarBattle(EQuestType type);
};

struct EDeckTypeExtension {
    static bool IsWorldBoss(EDeckType type);
    static bool IsClanBoss(EDeckType type);
    static int ToId(EDeckType type) { return int(type) * 100 + 1; }  // id of the first deck of that type
};

struct EWorldWarExtension {
    static bool CanBeOccupied(EWorldWar_BlockMainType type) {
        return type == EWorldWar_BlockMainType::Normal || type == EWorldWar_BlockMainType::Resource;
    }
    static bool IsBoss(EWorldWar_BlockMainType type) { return CanBeOccupied(type); }
    static int GetBGIndex(EWorldWar_Camp camp);
};

}  // namespace game
