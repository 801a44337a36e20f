/*
 * Registers the purchase response types, with the item, mail, card and quest records they refer to
 * defined in full by the includes.
 */
#include "game/server/responses/purchase_responses.h"

#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/belongings/player_mailbox.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/progress/career_quest_records.h"
#include "runtime/base/type.h"

namespace game {

// UnlockData is no command response, but ProductResponse and DCheckIAP hold it as a field.
REGISTER(UnlockData)
REGISTER(DBuyItem)
REGISTER(DBuyProductWithIAP)
REGISTER(DBuyProductCheckTicket)
REGISTER(ProductResponse)
REGISTER(DBuyProductWithCoins)
REGISTER(DBuyProductWithGold)
REGISTER(DGetContractGift)
REGISTER(DCheckIAP)
REGISTER(DIapProductSupply)
REGISTER(DGetPackageReward)

}  // namespace game
