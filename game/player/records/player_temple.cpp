/*
 * Registers PlayerTemple, with the item and arena headers included before the macro.
 */
#include "game/player/records/player_temple.h"

#include "game/player/records/player_item_data.h"
#include "game/player/records/player_pvp.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(PlayerTemple)

}  // namespace game
