#include "game/player/records/games/player_island.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(PlayerIslandData)
REGISTER(PlayerIsland)

}  // namespace game
