#include "game/player/records/games/player_chicken_racing.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(RaceChickenData)
REGISTER(ChickenRacingData)
REGISTER(ChickenBet)
REGISTER(PlayerChickenRacing)

}  // namespace game
