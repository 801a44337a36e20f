/*
 * Registers the battlefield layout type with the runtime's type system.
 */
#include "game/battle/battle_field_data.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(BattleFieldData)

}  // namespace game
