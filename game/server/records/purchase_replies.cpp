/*
 * Registers the replies to purchases, through the store or with coins and gold, and to the gifts
 * and package rewards that follow, with the runtime's type system.
 */
#include "game/server/records/purchase_replies.h"

#include "game/player/records/career_quest_records.h"
#include "game/player/records/player_card_data.h"
#include "game/player/records/player_item_data.h"
#include "game/player/records/player_mailbox.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(UnlockData)
REGISTER(DBuyItem)
REGISTER(DBuyProductWithIAP)
REGISTER(DBuyProductCheckTicket)
REGISTER(DBuyProductWithCoins)
REGISTER(DBuyProductWithGold)
REGISTER(DGetContractGift)
REGISTER(DCheckIAP)
REGISTER(DIapProductSupply)
REGISTER(DGetPackageReward)

}  // namespace game
