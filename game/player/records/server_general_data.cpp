#include "game/player/records/server_general_data.h"

#include "game/server/records/banner_data.h"
#include "game/server/records/gacha_data.h"
#include "game/server/records/general_data.h"
#include "game/server/records/mall_data.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(PlayerAnnouncement)
REGISTER(ServerGeneralData)

}  // namespace game
