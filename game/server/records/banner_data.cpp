/*
 * Registers the announcement records and decides whether a banner has expired or is still unread.
 * Read marks live in the shared server data as the modifyTime last seen for each banner id.
 */
#include "game/server/records/banner_data.h"

#include "framework/core/time/date_time_utils.h"
#include "game/player/records/server_general_data.h"
#include "game/shell/game.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(BodyData)
REGISTER(BannerData)
REGISTER(DBannerList)

bool BannerData::CheckExpireTime() const { return offTime > 0 && offTime < DateTimeUtils::UtcNowTimestampSync(); }

bool BannerData::CheckIsNew() const {
    // No mark means that this banner was never read. A mark of 100 hides modifyTime 100 but not
    // 101.
    auto* read = Game::ServerGeneralData()->announcement.ReadTimeMap.Find(id);
    return !read || *read < modifyTime;
}

void BannerData::SetRead() const { Game::ServerGeneralData()->announcement.ReadTimeMap[id] = modifyTime; }

}  // namespace game
