/*
 * Registers the symbol layer's type, which holds only plain data.
 */
#include "game/player/records/people/player_symbol_data.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(PlayerSymbolData)

}  // namespace game
