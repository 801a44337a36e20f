/*
 * Registers the map's tile, grid and camera components with the runtime.
 */
#include "game/competitive/world_war_map.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(WorldWarTile)
REGISTER(Grid)
REGISTER(WorldWarCamera)

}  // namespace game
