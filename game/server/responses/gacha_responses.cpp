/*
 * Registers the summon responses and also GachaRewardUIData, which is no response itself but the
 * element type of their RewardUi lists.
 */
#include "game/server/responses/gacha_responses.h"

#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/belongings/player_mailbox.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/cards/player_deck_data.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(GachaRewardUIData)
REGISTER(DBuyGacha)
REGISTER(DSummonHero)

}  // namespace game
