/*
 * Registers the replies to summons and the record of a shown reward with the runtime's type
 * system.
 */
#include "game/server/records/gacha_replies.h"

#include "game/player/records/player_card_data.h"
#include "game/player/records/player_deck_data.h"
#include "game/player/records/player_item_data.h"
#include "game/player/records/player_mailbox.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(GachaRewardUIData)
REGISTER(DBuyGacha)
REGISTER(DSummonHero)

}  // namespace game
