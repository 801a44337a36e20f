/*
 * Registers both deck responses and includes the deck record.
 */
#include "game/server/responses/deck_responses.h"

#include "game/player/records/cards/player_deck_data.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(DChgDeckCard)
REGISTER(DChgDeckName)

}  // namespace game
