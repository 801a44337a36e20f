// The player's cards and saved decks.
#pragma once
#include "game/common.h"
#include "game/tables/enums/qualities.h"
#include "runtime/base/fields.h"
#include "runtime/base/ordered_map.h"

namespace game {

struct PlayerCardInventory {
    using CardPtr = Shared<struct PlayerCardData>;

    std::vector<CardPtr> cardList;                                            // by cardId
    OrderedMap<std::string, Shared<struct PlayerDeckData>> deckMap;  // by the deck's id
    int corpsScore = 0, corpsRank = 0;
    OrderedMap<std::string, CardPtr> cardDic;  // the same cards by uid
    int oldCorpsScore = 0;                     // before the last change
    FIELDS(cardList, deckMap, corpsScore, corpsRank, (cardDic, Local), (oldCorpsScore, Local))

    // Once after reading: sorts the cards and builds all that finds them. A card whose unit is unknown is logged and left out.
    void Derive();

    // Each of these is none if the player has no such card.
    CardPtr Find(std::string_view uid) const;
    CardPtr GetCardData(int cardId) const;
    CardPtr GetCardDataByGroup(int group) const;       // the lowest of a hero's rows
    int GetCardLevel(int battleUnitId) const;          // 1 without such a card
    bool GetCorpsScore(int& score) const;              // whether it rose when it last changed
    bool CheckSoldierInTrial(int battleUnitId) const;  // soldiers whose building the player does not own

    void UpdateCards(const std::vector<CardPtr>& newCards);
    void UpdateCard(const CardPtr& newCard);
    void UpdateDecks(const OrderedMap<std::string, Shared<PlayerDeckData>>& source);  // known ones only
    void UpdateCorpsScore(int source);                                                         // 0 changes nothing
    void UpdateWearers(std::string_view weaponUid);  // a weapon has changed: so has the power of whoever wears it

private:
    bool Merge(const CardPtr& card);
    void Index(const CardPtr& card);
    void Take(const CardPtr& card);

    OrderedMap<int, std::vector<CardPtr>> groups;           // the same cards by their unit's group
    OrderedMap<std::string, std::vector<CardPtr>> wearers;  // and by the weapon in use
    OrderedMap<EQualityColor, int> qualities;               // how many there are of each
};

}  // namespace game
