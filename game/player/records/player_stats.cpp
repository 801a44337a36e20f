#include "game/player/records/player_stats.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(PlayerStats)

}  // namespace game
