/*
 * Registers the chicken race reply, with the item and racing record headers included.
 */
#include "game/server/replies/chicken_replies.h"

#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/games/player_chicken_racing.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(DChickenExclude)

}  // namespace game
