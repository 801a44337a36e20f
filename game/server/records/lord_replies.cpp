/*
 * Registers the replies about lord quests, points, and daily, badge and collection rewards with
 * the runtime's type system. It has no other logic.
 */
#include "game/server/records/lord_replies.h"

#include "game/player/records/career_quest_records.h"
#include "game/player/records/player_card_data.h"
#include "game/player/records/player_item_data.h"
#include "game/player/records/player_mailbox.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(DGetLordQuest)
REGISTER(DReceivePt)
REGISTER(DBuyPt)
REGISTER(DReceiveLordReward)
REGISTER(DGetDailyReward)
REGISTER(DReceiveBadgeReward)
REGISTER(DFastReceiveLordReward)
REGISTER(DReceiveCollectReward)

}  // namespace game
