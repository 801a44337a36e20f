/*
 * Registers the two temple replies, with the item and arena record headers included.
 */
#include "game/server/records/temple_replies.h"

#include "game/player/records/player_item_data.h"
#include "game/player/records/player_pvp.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(DTempleCharge)
REGISTER(DOptBuff)

}  // namespace game
