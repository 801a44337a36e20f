#include "game/player/records/belongings/player_buildings.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(PlayerBuildingData)
REGISTER(BuildingEventData)
REGISTER(PlayerBuildings)
REGISTER(PlayerPatrolData)
REGISTER(PlayerPatrols)
REGISTER(MainstoryEventData)

}  // namespace game
