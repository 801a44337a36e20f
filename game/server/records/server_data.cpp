/*
 * Registers the server list's records and their enclosing reply with the runtime.
 */
#include "game/server/records/server_data.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(ServerGroupData)
REGISTER(ServerData)
REGISTER(DServerInfo)

}  // namespace game
