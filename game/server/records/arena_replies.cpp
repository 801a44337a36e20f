/*
 * Registers the replies of the arena, its purchase counts and its rewards with the runtime's type
 * system. The file has no other logic.
 */
#include "game/server/records/arena_replies.h"

#include "game/player/records/player_card_data.h"
#include "game/player/records/player_item_data.h"
#include "game/player/records/player_pvp.h"
#include "game/player/records/player_records.h"
#include "game/player/records/pvp_leaderboard_data.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(DDefenseData)
REGISTER(DMatchList)
REGISTER(DBuyCount)
REGISTER(DGetPvp)
REGISTER(DDefenseReward)
REGISTER(DPvpLeaderboardReward)

}  // namespace game
