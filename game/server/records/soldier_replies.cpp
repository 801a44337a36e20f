/*
 * Registers the replies about producing and collecting soldiers, with the card, item and career
 * quest headers included.
 */
#include "game/server/records/soldier_replies.h"

#include "game/player/records/career_quest_records.h"
#include "game/player/records/player_card_data.h"
#include "game/player/records/player_item_data.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(DOutputSoldier)
REGISTER(DOutputFast)
REGISTER(DGetSoldiers)

}  // namespace game
