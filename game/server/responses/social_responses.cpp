/*
 * Registers the friend and player search responses, with the item, defence and user records they
 * hold included in full.
 */
#include "game/server/responses/social_responses.h"

#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/contests/player_pvp.h"
#include "game/player/records/people/user_info.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(DRelationship)
REGISTER(DGift)
REGISTER(DGetSocial)
REGISTER(DSearch)

}  // namespace game
