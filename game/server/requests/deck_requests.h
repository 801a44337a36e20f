// Decks, and the soldiers that a card produces.
#pragma once
#include "game/player/records/cards/player_deck_data.h"
#include "game/server/requests/u_base.h"

namespace game {

// The maps have the deck's own types, so a stored PlayerDeckData is passed on without conversion.
// Empty places stay in the lists: heroes "a", "", "b" are sent as three entries, which keeps the
// positions of the others.
struct UChgDeckCard : UBase {
    UChgDeckCard() : UBase(MessageMode::U_CHG_DECK_CARD) {}
    PARAM(0, DeckMapId, std::string)
    PARAM(1, CardMap, PlayerDeckData::CardMap)
    PARAM(2, LockMap, PlayerDeckData::LockMap)
    PARAM(3, PositionsMap, OrderedMap<int, int>)
};

struct UChgDeckName : UBase {
    UChgDeckName() : UBase(MessageMode::U_CHG_DECK_NAME) {}
    PARAM(0, DeckMapId, std::string)
    PARAM(1, DeckMapName, std::string)
};

struct UOutputSoldier : UBase {
    UOutputSoldier() : UBase(MessageMode::U_OUTPUT_SOLDIER) {}
    PARAM(0, CardUid, std::string)
    PARAM(1, Amount, int)
};

// ItemUid takes place 1, so Amount is at 2 here but at 1 in UOutputSoldier.
struct UOutputFast : UBase {
    UOutputFast() : UBase(MessageMode::U_OUTPUT_FAST) {}
    PARAM(0, CardUid, std::string)
    PARAM(1, ItemUid, std::string)
    PARAM(2, Amount, int)
};

// Sends no amount; the reply DGetSoldiers tells how many were gained.
struct UGetSoldiers : UBase {
    UGetSoldiers() : UBase(MessageMode::U_GET_SOLDIERS) {}
    PARAM(0, CardUid, std::string)
};

}  // namespace game
