/*
 * Registers PlayerDeckData with the REGISTER macro of the runtime's type support.
 */
#include "game/player/records/player_deck_data.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(PlayerDeckData)

}  // namespace game
