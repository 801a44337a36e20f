/*
 * Registers the achievement record and the three smaller types it holds.
 */
#include "game/player/records/player_records.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(PlayerMainStoryData)
REGISTER(QuestCountData)
REGISTER(VipBossData)
REGISTER(PlayerRecords)

}  // namespace game
