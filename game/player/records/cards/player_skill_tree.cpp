/*
 * Registers PlayerSkillTree, whose fields and update logic sit in the header.
 */
#include "game/player/records/cards/player_skill_tree.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(PlayerSkillTree)

}  // namespace game
