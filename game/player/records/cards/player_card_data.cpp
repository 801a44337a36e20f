#include "game/player/records/cards/player_card_data.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(PlayerCardLink)
REGISTER(PlayerCardTalent)
REGISTER(PlayerCardData)

}  // namespace game
