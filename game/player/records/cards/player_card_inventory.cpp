#include "game/player/records/cards/player_card_inventory.h"

#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/cards/player_deck_data.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(PlayerCardInventory)

}  // namespace game
