// Responses to hero and equipment commands.
#pragma once
#include "game/player/records/progress/career_quest_records.h"
#include "game/server/responses/d_base.h"

namespace game {

// Keep the mixed case of the keys: cardData and decks are given as pairs, while DiffItemData and
// DiffItems go by their member names.
struct DUpgradeHero : DBase {
    DUpgradeHero() : DBase(MessageMode::D_UPGRADE_HERO) {}
    Shared<PlayerCardData> CardData;
    ChangedItems DiffItemData;
    ChangedDecks Decks;
    int corpsScore = 0;
    // Maybe stores the BadgeData itself, not a pointer, so this header needs the full record
    // definition and includes career_quest_records.h.
    Maybe<BadgeData> heroBadgeMap;
    Amounts DiffItems;
    FIELDS(BASE(DBase), (CardData, "cardData"), DiffItemData, (Decks, "decks"), corpsScore, heroBadgeMap, DiffItems)
};

struct DChgEquipment : DBase {
    DChgEquipment() : DBase(MessageMode::D_CHG_EQUIPMENT) {}
    // Several cards can come back, for instance when equipment moves from one hero to another, so
    // apply the whole list.
    ChangedCards Cards;
    ChangedItems Items;
    ChangedDecks Decks;
    int corpsScore = 0;
    FIELDS(BASE(DBase), (Cards, "cards"), (Items, "items"), (Decks, "decks"), corpsScore)
};

struct DUpgradeWeapon : DBase {
    DUpgradeWeapon() : DBase(MessageMode::D_UPGRADE_WEAPON) {}
    Shared<PlayerItemData> Item;
    // These are complete records after the upgrade, not amounts. If 10 of 25 are spent, the record
    // says 15.
    ChangedItems Minus;  // the items spent
    ChangedDecks Decks;
    int corpsScore = 0;
    FIELDS(BASE(DBase), (Item, "item"), (Minus, "minus"), (Decks, "decks"), corpsScore)
};

// The same spelling is used in the REGISTER line, so a rename has to cover both places.
struct DhangeItemLock : DBase {  // i.e. change
    DhangeItemLock() : DBase(MessageMode::D_CHANGE_ITEM_LOCK) {}
    Shared<PlayerItemData> Item;
    // Goes by the capitalised name Item, whereas DUpgradeWeapon and DWeaponBindHero use the key
    // "item" for a member of the same name.
    FIELDS(BASE(DBase), Item)
};

// The shared fields of responses that improve one hero.
struct HeroGrowthResponse : DBase {
    // One hero only, unlike the DiffCards list of HeroResetResponse. The pointer is null until the
    // response is filled.
    Shared<PlayerCardData> CardData;
    ChangedItems Minus;  // the items spent
    ChangedDecks Decks;
    int corpsScore = 0;
    FIELDS(BASE(DBase), (CardData, "cardData"), (Minus, "minus"), (Decks, "decks"), corpsScore)

protected:
    using DBase::DBase;
};
// Differs from its two siblings only in the mode number, which it passes through the constructor
// inherited from DBase.
struct DLevelUpHero : HeroGrowthResponse {
    DLevelUpHero() : HeroGrowthResponse(MessageMode::D_LEVEL_UP_HERO) {}
    // Names the direct base, whose own FIELDS already covers DBase. Naming DBase here would leave
    // out cardData, minus, decks and corpsScore.
    FIELDS(BASE(HeroGrowthResponse))
};
struct DLevelUpTalent : HeroGrowthResponse {
    DLevelUpTalent() : HeroGrowthResponse(MessageMode::D_LEVEL_UP_TALENT) {}
    FIELDS(BASE(HeroGrowthResponse))
};
struct DLinkEnable : HeroGrowthResponse {
    DLinkEnable() : HeroGrowthResponse(MessageMode::D_LINK_ENABLE) {}
    FIELDS(BASE(HeroGrowthResponse))
};

// The shared fields of responses that refund a hero's growth or talents.
struct HeroResetResponse : DBase {
    // Complete cards after the reset, to be put in place of the stored ones.
    ChangedCards DiffCards;
    // Holds new totals like every ChangedItems list, so store the records as they are and do no
    // arithmetic with them.
    ChangedItems Minus;
    ChangedDecks Decks;
    int corpsScore = 0;
    ChangedMails DiffMailData;
    FIELDS(BASE(DBase), (DiffCards, "diffCards"), (Minus, "minus"), (Decks, "decks"), corpsScore, (DiffMailData, "diffMailData"))

protected:
    using DBase::DBase;
};
struct DResetTalent : HeroResetResponse {
    DResetTalent() : HeroResetResponse(MessageMode::D_RESET_TALENT) {}
    FIELDS(BASE(HeroResetResponse))
};
struct DResetHero : HeroResetResponse {
    DResetHero() : HeroResetResponse(MessageMode::D_RESET_HERO) {}
    // Only the hero reset adds badge data to the shared fields; DResetTalent has none.
    Maybe<BadgeData> heroBadgeMap;
    FIELDS(BASE(HeroResetResponse), heroBadgeMap)
};

// Unused interface (docs/architecture.md)
struct DHeroKeepMaterial : DBase {
    DHeroKeepMaterial() : DBase(MessageMode::D_HERO_KEEP_MATERIAL) {}
    ChangedItems DiffItemData;
    Amounts DiffItems;
    FIELDS(BASE(DBase), DiffItemData, DiffItems)
};

struct DChgLinkHero : DBase {
    DChgLinkHero() : DBase(MessageMode::D_CHG_LINKHERO) {}
    // Holds a list, so code that handles it must not expect exactly one changed card.
    ChangedCards DiffCards;
    FIELDS(BASE(DBase), (DiffCards, "diffCards"))
};

struct DExchangeSkin : DBase {
    DExchangeSkin() : DBase(MessageMode::D_EXCHANGE_SKIN) {}
    // Complete in spite of its prefix, so it replaces the local list. With skins 4 and 7 owned and
    // 9 exchanged, it holds 4, 7 and 9.
    Maybe<std::vector<int>> DiffSkinList;  // all owned skins
    ChangedItems DiffItemData;
    Amounts CollectList;
    FIELDS(BASE(DBase), DiffSkinList, DiffItemData, CollectList)
};

struct DUseSkin : DBase {
    DUseSkin() : DBase(MessageMode::D_USE_SKIN) {}
    Shared<PlayerCardData> CardData;
    FIELDS(BASE(DBase), (CardData, "cardData"))
};

// Returns the item and the affected decks but no card records.
struct DWeaponBindHero : DBase {
    DWeaponBindHero() : DBase(MessageMode::D_WEAPON_BIND_HERO) {}
    Shared<PlayerItemData> Item;
    ChangedDecks Decks;
    int corpsScore = 0;
    FIELDS(BASE(DBase), (Item, "item"), (Decks, "decks"), corpsScore)
};

struct DResolveWeapon : DBase {
    DResolveWeapon() : DBase(MessageMode::D_RESOLVE_WEAPON) {}
    // Both lists carry totals after the command, while the amounts to show are in diffItems.
    // Gaining 5 of an item held 12 times gives a record of 17 and an amount of 5.
    ChangedItems items, minus;  // the items gained and spent
    Amounts diffItems;
    FIELDS(BASE(DBase), items, minus, diffItems)
};

struct DResolveItem : DBase {
    DResolveItem() : DBase(MessageMode::D_RESOLVE_ITEM) {}
    // Two separate lists of complete records under separate keys, and neither is marked as spent.
    // Amounts for display are in diffItems.
    ChangedItems DiffItemData, items;
    Amounts diffItems;
    FIELDS(BASE(DBase), DiffItemData, items, diffItems)
};

}  // namespace game
