// The player's cards and saved decks.
#pragma once
#include "game/common.h"
#include "game/tables/enums/qualities.h"
#include "runtime/base/fields.h"
#include "runtime/base/ordered_map.h"

namespace game {

struct PlayerCardInventory {
    using CardPtr = Shared<struct PlayerCardData>;

    std::vector<CardPtr> cardList;                                   // sorted by cardId
    OrderedMap<std::string, Shared<struct PlayerDeckData>> deckMap;  // by the deck's id
    int corpsScore = 0, corpsRank = 0;
    OrderedMap<std::string, CardPtr> cardDic;  // the same cards by uid
    int oldCorpsScore = 0;                     // before the last change
    FIELDS(cardList, deckMap, corpsScore, corpsRank, (cardDic, Local), (oldCorpsScore, Local))

    // Call once after parsing: sorts and indexes the cards. Cards without a unit row are logged and dropped.
    void OnParsed();
    void SortCardList();

    // These return null if the player has no such card.
    CardPtr Find(std::string_view uid) const;
    CardPtr GetCardData(int cardId) const;
    CardPtr GetCardDataByGroup(int group) const;  // the one with the lowest cardId
    int GetCardLevel(int battleUnitId) const;     // 1 without such a card
    bool GetCorpsScore(int& score) const;         // returns whether the last change was an increase

    void UpdateCards(const std::vector<CardPtr>& newCards);
    void UpdateCard(const CardPtr& newCard);
    void UpdateDecks(const OrderedMap<std::string, Shared<PlayerDeckData>>& source);  // ignores unknown deck ids
    void UpdateCorpsScore(int source);                                                // ignores 0
    void UpdateWearers(std::string_view weaponUid);  // recomputes the power of the cards that wear the weapon

private:
    bool Merge(const CardPtr& card);
    void Index(const CardPtr& card);
    void Take(const CardPtr& card);

    OrderedMap<int, std::vector<CardPtr>> groups;           // the same cards by their unit's group
    OrderedMap<std::string, std::vector<CardPtr>> wearers;  // and by the weapon in use
    OrderedMap<EQualityColor, int> qualities;               // card count by quality

public:
    // Unused interface (docs/architecture.md)
    bool CheckSoldierInTrial(int battleUnitId) const;  // soldiers whose building the player does not own
    std::vector<CardPtr> GetTestBattleCards() const;   // a fixed line-up for developers; null where a unit is not owned
};

}  // namespace game
