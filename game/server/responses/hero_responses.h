// Answers to commands about single heroes and what they wear.
#pragma once
#include "game/player/records/progress/career_quest_records.h"
#include "game/server/responses/d_base.h"

namespace game {

struct DUpgradeHero : DBase {
    DUpgradeHero() : DBase(MessageMode::D_UPGRADE_HERO) {}
    Shared<PlayerCardData> CardData;
    ChangedItems DiffItemData;
    ChangedDecks Decks;
    int corpsScore = 0;
    Maybe<BadgeData> heroBadgeMap;
    Amounts DiffItems;
    FIELDS(BASE(DBase), (CardData, "cardData"), DiffItemData, (Decks, "decks"), corpsScore, heroBadgeMap, DiffItems)
};

struct DChgEquipment : DBase {
    DChgEquipment() : DBase(MessageMode::D_CHG_EQUIPMENT) {}
    ChangedCards Cards;
    ChangedItems Items;
    ChangedDecks Decks;
    int corpsScore = 0;
    FIELDS(BASE(DBase), (Cards, "cards"), (Items, "items"), (Decks, "decks"), corpsScore)
};

struct DUpgradeWeapon : DBase {
    DUpgradeWeapon() : DBase(MessageMode::D_UPGRADE_WEAPON) {}
    Shared<PlayerItemData> Item;
    ChangedItems Minus;  // what it has cost
    ChangedDecks Decks;
    int corpsScore = 0;
    FIELDS(BASE(DBase), (Item, "item"), (Minus, "minus"), (Decks, "decks"), corpsScore)
};

struct DhangeItemLock : DBase {
    DhangeItemLock() : DBase(MessageMode::D_CHANGE_ITEM_LOCK) {}
    Shared<PlayerItemData> Item;
    FIELDS(BASE(DBase), Item)
};

// One hero has grown.
struct HeroGrowthReply : DBase {
    Shared<PlayerCardData> CardData;
    ChangedItems Minus;  // what it has cost
    ChangedDecks Decks;
    int corpsScore = 0;
    FIELDS(BASE(DBase), (CardData, "cardData"), (Minus, "minus"), (Decks, "decks"), corpsScore)

protected:
    using DBase::DBase;
};
struct DLevelUpHero : HeroGrowthReply {
    DLevelUpHero() : HeroGrowthReply(MessageMode::D_LEVEL_UP_HERO) {}
    FIELDS(BASE(HeroGrowthReply))
};
struct DLevelUpTalent : HeroGrowthReply {
    DLevelUpTalent() : HeroGrowthReply(MessageMode::D_LEVEL_UP_TALENT) {}
    FIELDS(BASE(HeroGrowthReply))
};
struct DLinkEnable : HeroGrowthReply {
    DLinkEnable() : HeroGrowthReply(MessageMode::D_LINK_ENABLE) {}
    FIELDS(BASE(HeroGrowthReply))
};

// What was spent on a hero, or on the talents alone, comes back.
struct HeroResetReply : DBase {
    ChangedCards DiffCards;
    ChangedItems Minus;
    ChangedDecks Decks;
    int corpsScore = 0;
    ChangedMails DiffMailData;
    FIELDS(BASE(DBase), (DiffCards, "diffCards"), (Minus, "minus"), (Decks, "decks"), corpsScore, (DiffMailData, "diffMailData"))

protected:
    using DBase::DBase;
};
struct DResetTalent : HeroResetReply {
    DResetTalent() : HeroResetReply(MessageMode::D_RESET_TALENT) {}
    FIELDS(BASE(HeroResetReply))
};
struct DResetHero : HeroResetReply {
    DResetHero() : HeroResetReply(MessageMode::D_RESET_HERO) {}
    Maybe<BadgeData> heroBadgeMap;
    FIELDS(BASE(HeroResetReply), heroBadgeMap)
};

struct DHeroKeepMaterial : DBase {
    DHeroKeepMaterial() : DBase(MessageMode::D_HERO_KEEP_MATERIAL) {}
    ChangedItems DiffItemData;
    Amounts DiffItems;
    FIELDS(BASE(DBase), DiffItemData, DiffItems)
};

struct DChgLinkHero : DBase {
    DChgLinkHero() : DBase(MessageMode::D_CHG_LINKHERO) {}
    ChangedCards DiffCards;
    FIELDS(BASE(DBase), (DiffCards, "diffCards"))
};

struct DExchangeSkin : DBase {
    DExchangeSkin() : DBase(MessageMode::D_EXCHANGE_SKIN) {}
    Maybe<std::vector<int>> DiffSkinList;  // all that the player owns now
    ChangedItems DiffItemData;
    Amounts CollectList;
    FIELDS(BASE(DBase), DiffSkinList, DiffItemData, CollectList)
};

struct DUseSkin : DBase {
    DUseSkin() : DBase(MessageMode::D_USE_SKIN) {}
    Shared<PlayerCardData> CardData;
    FIELDS(BASE(DBase), (CardData, "cardData"))
};

struct DWeaponBindHero : DBase {
    DWeaponBindHero() : DBase(MessageMode::D_WEAPON_BIND_HERO) {}
    Shared<PlayerItemData> Item;
    ChangedDecks Decks;
    int corpsScore = 0;
    FIELDS(BASE(DBase), (Item, "item"), (Decks, "decks"), corpsScore)
};

struct DResolveWeapon : DBase {
    DResolveWeapon() : DBase(MessageMode::D_RESOLVE_WEAPON) {}
    ChangedItems items, minus;  // what was gained, and what it has cost
    Amounts diffItems;
    FIELDS(BASE(DBase), items, minus, diffItems)
};

struct DResolveItem : DBase {
    DResolveItem() : DBase(MessageMode::D_RESOLVE_ITEM) {}
    ChangedItems DiffItemData, items;
    Amounts diffItems;
    FIELDS(BASE(DBase), DiffItemData, items, diffItems)
};

}  // namespace game
