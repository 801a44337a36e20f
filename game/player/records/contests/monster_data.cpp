/*
 * Registers MonsterData, whose two fields are declared in the header.
 */
#include "game/player/records/contests/monster_data.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(MonsterData)

}  // namespace game
