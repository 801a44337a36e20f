#include "game/player/records/people/player_social.h"

#include "game/player/records/people/user_info.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(PlayerSocial)

}  // namespace game
