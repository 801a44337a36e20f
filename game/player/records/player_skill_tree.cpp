/*
 * Registers PlayerSkillTree with the REGISTER macro from the runtime's type header.
 */
#include "game/player/records/player_skill_tree.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(PlayerSkillTree)

}  // namespace game
