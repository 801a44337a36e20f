/*
 * Registers the user data reply and the battle demo reply.
 */
#include "game/server/replies/user_data_replies.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(DGetUserData)
REGISTER(DBattleDemo)

}  // namespace game
