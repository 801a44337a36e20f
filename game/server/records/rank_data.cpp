#include "game/server/records/rank_data.h"

#include "game/player/records/contests/player_pvp.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(RankData)
REGISTER(ClanRankData)
REGISTER(CampRankData)
REGISTER(DLeaderboardMap)

}  // namespace game
