/*
 * Registers the chicken race response, with the item and racing records it points to included.
 */
#include "game/server/responses/chicken_responses.h"

#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/games/player_chicken_racing.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(DChickenExclude)

}  // namespace game
