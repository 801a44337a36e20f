/*
 * Registers BattleStartData with the runtime's type system, nothing more.
 */
#include "game/battle/battle_start_data.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(BattleStartData)

}  // namespace game
