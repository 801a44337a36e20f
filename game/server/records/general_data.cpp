#include "game/server/records/general_data.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(PassInfoData)
REGISTER(CollabInfoData)
REGISTER(WorldWarTime)
REGISTER(WorldWarInfo)
REGISTER(WorldBossInfo)
REGISTER(LoadingData)
REGISTER(DGeneralData)

}  // namespace game
