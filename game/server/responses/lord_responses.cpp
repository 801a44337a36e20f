/*
 * Registers the responses for missions, passes, daily rewards, badges and collections. The record
 * headers included here supply the items, cards, mails and career records that those responses
 * point to.
 */
#include "game/server/responses/lord_responses.h"

#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/belongings/player_mailbox.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/progress/career_quest_records.h"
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
