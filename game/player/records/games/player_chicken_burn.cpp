#include "game/player/records/games/player_chicken_burn.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(ChickenBurnData)
REGISTER(PlayerChickenBurn)

}  // namespace game
