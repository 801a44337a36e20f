#include "game/player/records/people/user_info.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(UserWorldwar)
REGISTER(UserPVP)
REGISTER(UserInfo)

}  // namespace game
