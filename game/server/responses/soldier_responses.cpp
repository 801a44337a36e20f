/*
 * Registers the soldier production responses, with the item and card records they hold included in
 * full.
 */
#include "game/server/responses/soldier_responses.h"

#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/progress/career_quest_records.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(DOutputSoldier)
REGISTER(DOutputFast)
REGISTER(DGetSoldiers)

}  // namespace game
