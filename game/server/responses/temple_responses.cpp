/*
 * Registers the temple responses, with the item and match records they hold included in full.
 */
#include "game/server/responses/temple_responses.h"

#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/contests/player_pvp.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(DTempleCharge)
REGISTER(DOptBuff)

}  // namespace game
