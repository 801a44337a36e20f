#include "game/player/records/player_star_crumb.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(PlayerStarCrumb)

}  // namespace game
