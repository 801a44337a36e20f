#include "game/player/records/cards/player_deck_data.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(PlayerDeckData)

}  // namespace game
