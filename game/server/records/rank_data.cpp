#include "game/server/records/rank_data.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(RankData)
REGISTER(ClanRankData)

}  // namespace game
