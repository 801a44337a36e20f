/*
 * Registers the replies for relationships, gifts and searches, with the player records' headers
 * included beside their own.
 */
#include "game/server/records/social_replies.h"

#include "game/player/records/player_item_data.h"
#include "game/player/records/player_pvp.h"
#include "game/player/records/user_info.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(DRelationship)
REGISTER(DGift)
REGISTER(DGetSocial)
REGISTER(DSearch)

}  // namespace game
