/*
 * Registers the full player response and the demo battle response that contains one.
 */
#include "game/server/responses/user_data_responses.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(DGetUserData)
REGISTER(DBattleDemo)

}  // namespace game
