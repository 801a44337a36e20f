/*
 * Registers the account responses, and includes the bindings record that their header only names.
 */
#include "game/server/responses/account_responses.h"

#include "framework/net/auth_user.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(DGetAccountInfo)
REGISTER(DUpdateAccount)
REGISTER(DActivateNumber)
REGISTER(DCheat)

}  // namespace game
