/*
 * Registers the arena responses together with the one for bought entries. The player record
 * headers are included here because the response header mostly names those records only through
 * Shared pointers.
 */
#include "game/server/responses/arena_responses.h"

#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/cards/player_card_data.h"
#include "game/player/records/contests/player_pvp.h"
#include "game/player/records/contests/pvp_leaderboard_data.h"
#include "game/player/records/progress/player_records.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(DDefenseData)
REGISTER(DMatchList)
REGISTER(DBuyCount)
REGISTER(DGetPvp)
REGISTER(DDefenseReward)
REGISTER(DPvpLeaderboardReward)

}  // namespace game
