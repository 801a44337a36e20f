#include "game/server/records/general_data.h"

#include "framework/core/time/date_time_utils.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(PassInfoData)
REGISTER(CollabInfoData)
REGISTER(WorldWarTime)
REGISTER(WorldWarInfo)
REGISTER(WorldBossInfo)
REGISTER(LoadingData)
REGISTER(DGeneralData)

bool CollabInfoData::isCollabOpened() const {
    auto now = DateTimeUtils::UtcNowTimestampSync();
    return (startTime == 0 || startTime <= now) && (endTime == 0 || now < endTime);
}

}  // namespace game
