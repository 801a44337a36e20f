/*
 * Registers the one chicken reply defined in the header above.
 */
#include "game/server/records/chicken_replies.h"

#include "game/player/records/player_chicken_racing.h"
#include "game/player/records/player_item_data.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(DChickenExclude)

}  // namespace game
