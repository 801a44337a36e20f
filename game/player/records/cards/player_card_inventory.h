// The player's cards and saved decks.
#pragma once
#include "game/common.h"
#include "runtime/base/fields.h"
#include "runtime/base/ordered_map.h"

namespace game {

struct PlayerCardInventory {
    std::vector<std::shared_ptr<struct PlayerCardData>> cardList;             // by cardId
    OrderedMap<std::string, std::shared_ptr<struct PlayerDeckData>> deckMap;  // by the deck's id
    int corpsScore = 0, corpsRank = 0;
    OrderedMap<std::string, std::shared_ptr<PlayerCardData>> cardDic;  // the same cards by uid
    int oldCorpsScore = 0;                                             // before the last change
    FIELDS(cardList, deckMap, corpsScore, corpsRank, (cardDic, Local), (oldCorpsScore, Local))

    std::shared_ptr<PlayerCardData> GetCardDataByGroup(int group) const;  // the first one, or none

    void UpdateCards(const std::vector<std::shared_ptr<PlayerCardData>>& newCards);
    void UpdateCard(const std::shared_ptr<PlayerCardData>& newCard);
    void UpdateDecks(const OrderedMap<std::string, std::shared_ptr<PlayerDeckData>>& source);  // known ones only
    void UpdateCorpsScore(int source);                                                         // 0 changes nothing
};

}  // namespace game
