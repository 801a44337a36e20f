/*
 * Registers the world war replies together with the camp, rank, member and pick records, with the
 * headers for items, the arena and the world war included.
 */
#include "game/server/replies/world_war_replies.h"

#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/contests/player_pvp.h"
#include "game/player/records/contests/player_world_war.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(CampData)
REGISTER(BossRankData)
REGISTER(DGetWarDetail)
REGISTER(CampMemberData)
REGISTER(DGetCamp)
REGISTER(TileMemberData)
REGISTER(DGetTile)
REGISTER(DPickData)
REGISTER(DTileTag)
REGISTER(DTileStar)
REGISTER(DTileTrack)
REGISTER(DChangeGuild)
REGISTER(DGetTreasure)

}  // namespace game
