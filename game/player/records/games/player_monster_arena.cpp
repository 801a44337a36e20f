#include "game/player/records/games/player_monster_arena.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(MonsterArenaData)
REGISTER(PlayerMonsterArena)
REGISTER(PlayerSoldierWar)

}  // namespace game
