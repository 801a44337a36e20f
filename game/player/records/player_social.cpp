/*
 * Registers PlayerSocial, with the user info header included before the macro.
 */
#include "game/player/records/player_social.h"

#include "game/player/records/user_info.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(PlayerSocial)

}  // namespace game
