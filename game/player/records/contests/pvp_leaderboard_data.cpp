#include "game/player/records/contests/pvp_leaderboard_data.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(PVPTopData)
REGISTER(PVPLeaderboardData)

}  // namespace game
