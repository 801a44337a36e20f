// Requests for heroes, equipment, talents, skins and item disposal.
#pragma once
#include "game/server/requests/u_base.h"

namespace game {

// Takes no count, unlike ULevelUpHero, which can ask for several levels in one message.
struct UUpgradeHero : UBase {
    UUpgradeHero() : UBase(MessageMode::U_UPGRADE_HERO) {}
    PARAM(0, CardUid, std::string)
};

// Describes the resulting state, not a change: an item that stays on must be listed again.
struct UChgEquipment : UBase {
    UChgEquipment() : UBase(MessageMode::U_CHG_EQUIPMENT) {}
    PARAM(0, CardUid, std::string)
    PARAM(1, Equipments, std::vector<std::string>)  // everything equipped afterwards
    PARAM(2, Arm, std::string)                      // the wingman's card uid, or empty
};

// Only the place numbers are sent, never the accessor names, so the lower-case itemUid makes no
// difference to the server.
struct UUpgradeWeapon : UBase {
    UUpgradeWeapon() : UBase(MessageMode::U_UPGRADE_WEAPON) {}
    PARAM(0, itemUid, std::string)
    PARAM(1, MaterialList, std::vector<std::string>)
};

// Lock(false) has to be called to unlock, because an unset flag is omitted rather than sent as
// false.
struct UChangeItemLock : UBase {
    UChangeItemLock() : UBase(MessageMode::U_CHANGE_ITEM_LOCK) {}
    PARAM(0, ItemUid, std::string)
    PARAM(1, Lock, bool)
};

struct ULevelUpHero : UBase {
    ULevelUpHero() : UBase(MessageMode::U_LEVEL_UP_HERO) {}
    PARAM(0, CardUid, std::string)
    PARAM(1, count, int)
};

// Has the same content as UResetTalent; the mode alone decides which of the two resets is meant.
struct UResetHero : UBase {
    UResetHero() : UBase(MessageMode::U_RESET_HERO) {}
    PARAM(0, CardUid, std::string)
};

// Unused interface (docs/architecture.md)
struct UHeroKeepMaterial : UBase {
    UHeroKeepMaterial() : UBase(MessageMode::U_HERO_KEEP_MATERIAL) {}
    PARAM(0, CardUid, std::string)
    PARAM(1, Flag, bool)
};

// Handles one item by its uid, without an amount; UResolveItem takes several items with amounts.
struct UResolveWeapon : UBase {
    UResolveWeapon() : UBase(MessageMode::U_RESOLVE_WEAPON) {}
    PARAM(0, ItemUid, std::string)
};

struct UChgLinkHero : UBase {
    UChgLinkHero() : UBase(MessageMode::U_CHG_LINKHERO) {}
    PARAM(0, CardUid, std::string)
    PARAM(1, LinkUid, std::string)
};

// The talent is given by number but the node within it by text, so the two cannot be swapped
// unnoticed.
struct ULevelUpTalent : UBase {
    ULevelUpTalent() : UBase(MessageMode::U_LEVEL_UP_TALENT) {}
    PARAM(0, CardUid, std::string)
    PARAM(1, TalentId, int)
    PARAM(2, TalentNode, std::string)
};

struct UResetTalent : UBase {
    UResetTalent() : UBase(MessageMode::U_RESET_TALENT) {}
    PARAM(0, CardUid, std::string)
};

// An ordinary summon sets just ItemUid, and the other three keys then stay out of the message.
// CardList and ItemList hold ints, not the text uids used elsewhere in these requests.
struct USummonHero : UBase {
    USummonHero() : UBase(MessageMode::U_SUMMON_HERO) {}
    PARAM(0, ItemUid, std::string)
    PARAM(1, GachaId, int)  // this and the lists are used only for an exchange
    PARAM(2, CardList, std::vector<int>)
    PARAM(3, ItemList, std::vector<int>)
};

struct ULinkEnable : UBase {
    ULinkEnable() : UBase(MessageMode::U_LINK_ENABLE) {}
    PARAM(0, CardUid, std::string)
    PARAM(1, LinkNode, std::string)  // "link_1" is the first bond
};

// Names no card, so SkinId is at place 0; in UUseSkin the card comes first and SkinId moves to 1.
struct UExchangeSkin : UBase {
    UExchangeSkin() : UBase(MessageMode::U_EXCHANGE_SKIN) {}
    PARAM(0, SkinId, int)
};

struct UUseSkin : UBase {
    UUseSkin() : UBase(MessageMode::U_USE_SKIN) {}
    PARAM(0, CardUid, std::string)
    PARAM(1, SkinId, int)
};

// The item comes first and the card second, the reverse of UChgEquipment. Both are text, so a
// mix-up compiles.
struct UWeaponBindHero : UBase {
    UWeaponBindHero() : UBase(MessageMode::U_WEAPON_BIND_HERO) {}
    PARAM(0, ItemUid, std::string)
    PARAM(1, CardUid, std::string)
};

// One Type applies to the whole map, so recycling some items and selling others takes two
// messages. An entry of "a" with 2 means two pieces of the item whose uid is "a".
struct UResolveItem : UBase {
    UResolveItem() : UBase(MessageMode::U_RESOLVE_ITEM) {}
    PARAM(0, Type, int)                              // 1 recycle, 2 sell
    PARAM(1, ItemMap, OrderedMap<std::string, int>)  // amounts by uid
};

}  // namespace game
