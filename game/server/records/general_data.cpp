/*
 * Registers the live event records and tells which parts of a collaboration are open now. The
 * event, its shop and its pool each have their own end, so one can be open while another is
 * closed.
 */
#include "game/server/records/general_data.h"

#include "game/player/records/server_general_data.h"
#include "game/server/records/gacha_data.h"
#include "game/server/records/period.h"
#include "game/shell/game.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(PassInfoData)
REGISTER(CollabInfoData)
REGISTER(WorldWarTime)
REGISTER(WorldWarInfo)
REGISTER(WorldBossInfo)
REGISTER(LoadingData)
REGISTER(DGeneralData)

bool CollabInfoData::isCollabOpened() const { return IsNowWithin(startTime, endTime); }
// The shop opens with the event but closes at shopEndTime.
bool CollabInfoData::IsShopOpened() const { return shopId && IsNowWithin(startTime, shopEndTime); }

bool CollabInfoData::IsGachaOpened() const {
    if (!gachaId) return false;
    // The pool is found by id in the shared server data, so an event whose pool is not in that
    // list counts as closed.
    auto& pools = Game::ServerGeneralData()->gachaData;
    auto pool = std::ranges::find(pools, gachaId, [](auto& p) { return p->id; });
    return pool != pools.end() && IsNowWithin((*pool)->startTime, (*pool)->endTime);
}

}  // namespace game
