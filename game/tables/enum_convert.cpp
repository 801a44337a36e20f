/*
 * Maps values of one enumeration to another, by a switch where the members are paired by name and
 * by a cast or an offset of one where the numbering is relied on. The casts check their range
 * first or exclude the one value that has no counterpart. The functions keep no state.
 */
#include "game/tables/enum_convert.h"

#include "game/player/records/cards/player_deck_data.h"
#include "game/shell/facade/game_rules.h"
#include "runtime/base/format.h"
#include "runtime/base/log.h"

namespace game {
namespace {

// Logs the value and the name of the target type, then returns the fallback, so callers get a
// usable value and carry on.
template <class To, class From> To Default(From value, const char* name, To otherwise) {
    LogError(Format("::EnumConvert:: {0}無法被轉換成{1}，使用預設值", value, name));  // cannot be converted: the default is used
    return otherwise;
}

}  // namespace

EItemType EnumConvert::ToItemType(EWeapon weapon) {
    switch (weapon) {
        case EWeapon::Melee: return EItemType::Melee;
        case EWeapon::Ranged: return EItemType::Ranged;
        case EWeapon::Magic: return EItemType::Magic;
        default: return Default(weapon, "EItemType", EItemType::Melee);
    }
}

EWeapon EnumConvert::ToWeapon(EItemType item) {
    switch (item) {
        case EItemType::Melee: return EWeapon::Melee;
        case EItemType::Ranged: return EWeapon::Ranged;
        case EItemType::Magic: return EWeapon::Magic;
        default: return Default(item, "EWeapon", EWeapon::Melee);
    }
}

// The cast relies on ECardFilter and EWeapon numbering their weapons alike: Melee is 2, Ranged 3
// and Magic 4 in the filter. Renumbering either one would silently give the wrong weapon.
EWeapon EnumConvert::ToWeapon(ECardFilter filter) {
    return filter == ECardFilter::All ? Default(filter, "EWeapon", EWeapon::Melee) : EWeapon(int(filter));
}

ETipMessage EnumConvert::ToTip(EWeapon weapon) {
    switch (weapon) {
        case EWeapon::Melee: return ETipMessage::WeaponType_Melee;
        case EWeapon::Ranged: return ETipMessage::WeaponType_Ranged;
        case EWeapon::Magic: return ETipMessage::WeaponType_Magic;
        // Falls back to the normal weapon tip without logging, unlike the conversions above.
        default: return ETipMessage::WeaponType_Normal;
    }
}

ETipMessage EnumConvert::ToTip(EBodySize size) {
    switch (size) {
        case EBodySize::Medium: return ETipMessage::Size_Medium;
        case EBodySize::Large: return ETipMessage::Size_Big;
        case EBodySize::Gigantic: return ETipMessage::Size_Gigantic;
        default: return ETipMessage::Size_Small;
    }
}

ETipMessage EnumConvert::ToTip(ERace race) {
    switch (race) {
        case ERace::Human: return ETipMessage::Race_Humanoid;
        case ERace::Beast: return ETipMessage::Race_Beast;
        case ERace::Undead: return ETipMessage::Race_Undead;
        case ERace::Machine: return ETipMessage::Race_Machine;
        case ERace::Energy: return ETipMessage::Race_Energy;
        case ERace::Dragon: return ETipMessage::Race_Dragon;
        case ERace::Devil: return ETipMessage::Race_Demon;
        case ERace::PhantomBeast: return ETipMessage::Race_Fantasy;
        // Any race not listed above is shown as a hero, so a newly added race needs its own case.
        default: return ETipMessage::Race_Hero;
    }
}

ETipMessage EnumConvert::ToBuildingTip(EBuildingType building) {
    switch (building) {
        case EBuildingType::Mine: return ETipMessage::Building_Rock;
        case EBuildingType::Farmland: return ETipMessage::Building_Food;
        case EBuildingType::Sawmill: return ETipMessage::Building_Wood;
        case EBuildingType::Barrack: return ETipMessage::Building_Troop;
        case EBuildingType::Blacksmith: return ETipMessage::Building_Weapon;
        case EBuildingType::Collab: return ETipMessage::Building_Collab;
        default: return ETipMessage::Building_Money;
    }
}

EGachaItemQuality EnumConvert::ToGachaItemQuality(EItemColor color) {
    // Golden is the last colour that is cast; a value outside the range, or Green itself, gives
    // Green.
    bool known = color >= EItemColor::Blue && color <= EItemColor::Golden;
    return known ? EGachaItemQuality(int(color)) : EGachaItemQuality::Green;
}

// Takes off the one that ToQualityColor adds, then leaves the range check to the other overload.
EGachaItemQuality EnumConvert::ToGachaItemQuality(EQualityColor color) { return ToGachaItemQuality(EItemColor(int(color) - 1)); }

// Quality colours are numbered one above item colours, because White has no item colour and is the
// result for values out of range. The upper bound here is Rainbow, whereas ToGachaItemQuality
// stops at Golden.
EQualityColor EnumConvert::ToQualityColor(EItemColor color) {
    bool known = color >= EItemColor::Green && color <= EItemColor::Rainbow;
    return known ? EQualityColor(int(color) + 1) : EQualityColor::White;
}

ECareerQuestType EnumConvert::ToCareerQuestType(EMainStoryDifficulty difficulty) {
    switch (difficulty) {
        case EMainStoryDifficulty::Level3: return ECareerQuestType::PeakQuest;
        case EMainStoryDifficulty::Level2: return ECareerQuestType::HardQuest;
        // Each difficulty other than Level2 and Level3 counts as a novice quest.
        default: return ECareerQuestType::NoviceQuest;
    }
}

bool EQuestTypeExtension::IsWorldBoss(EQuestType type) {
    return type == EQuestType::WorldBossA || type == EQuestType::WorldBossB || type == EQuestType::WorldBossC;
}

// Covers relic and player battles as well as the plain world war type, but not the world bosses.
bool EQuestTypeExtension::IsWorldWarBattle(EQuestType type) {
    return type == EQuestType::WorldWar || type == EQuestType::Relic || type == EQuestType::WorldWarPVP;
}

bool EQuestTypeExtension::IsResourceDungeon(EQuestType type) {
    return type == EQuestType::Money || type == EQuestType::EXP || type == EQuestType::Material;
}

bool EDeckTypeExtension::IsWorldBoss(EDeckType type) {
    return type == EDeckType::WorldBoss_A || type == EDeckType::WorldBoss_B || type == EDeckType::WorldBoss_C;
}

bool EDeckTypeExtension::IsClanBoss(EDeckType type) { return type == EDeckType::ClanBoss; }

// Lancelot gives 0 and Lion 1. None, Eden and Gil give -1, so check the result before using it as
// an index.
int EWorldWarExtension::GetBGIndex(EWorldWar_Camp camp) {
    return camp == EWorldWar_Camp::Lancelot ? 0 : camp == EWorldWar_Camp::Lion ? 1 : -1;
}

}  // namespace game
