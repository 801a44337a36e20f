#include "game/player/records/contests/player_world_boss.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(ClanBossRecord)
REGISTER(WorldBossData)
REGISTER(PlayerWorldBoss)

}  // namespace game
