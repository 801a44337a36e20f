/*
 * Registers six record types in one place and adds no behaviour of its own.
 */
#include "game/player/records/career_quest_records.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(NoviceQuestData)
REGISTER(EventPassData)
REGISTER(LevelQuestData)
REGISTER(DailyRewardMapData)
REGISTER(BadgeData)
REGISTER(CareerRecordData)

}  // namespace game
