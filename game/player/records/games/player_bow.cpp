#include "game/player/records/games/player_bow.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(BowStageData)
REGISTER(BowData)
REGISTER(PlayerBow)

}  // namespace game
