/*
 * Registers PlayerSettings, the player's quality, language and volume choices, with the runtime.
 */
#include "game/player/records/player_settings.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(PlayerSettings)

}  // namespace game
