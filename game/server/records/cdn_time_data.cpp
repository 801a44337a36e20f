/*
 * Registers the change times of server data and their reply.
 */
#include "game/server/records/cdn_time_data.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(CdnTimeData)
REGISTER(DCheckTime)

}  // namespace game
