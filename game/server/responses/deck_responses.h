// Responses to deck commands.
#pragma once
#include "game/server/responses/d_base.h"

namespace game {

struct DChgDeckCard : DBase {
    DChgDeckCard() : DBase(MessageMode::D_CHG_DECK_CARD) {}
    // A map, as one card change can touch several decks. DChgDeckName below returns just one deck,
    // through a pointer that may be null.
    ChangedDecks DiffDeckMap;
    FIELDS(BASE(DBase), (DiffDeckMap, "diffDeckMap"))
};

struct DChgDeckName : DBase {
    DChgDeckName() : DBase(MessageMode::D_CHG_DECK_NAME) {}
    Shared<PlayerDeckData> DeckMapData;
    FIELDS(BASE(DBase), (DeckMapData, "deckMapData"))
};

}  // namespace game
