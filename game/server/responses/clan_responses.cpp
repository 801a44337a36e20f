/*
 * Registers the clan responses, from founding and joining to donations and rewards. A response
 * added to the header needs its own line here as well.
 */
#include "game/server/responses/clan_responses.h"

#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/people/player_clan.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(DGetClan)
REGISTER(DCreateClan)
REGISTER(DJoinClan)
REGISTER(DQuitClan)
REGISTER(DClanDonate)
REGISTER(DAuditMember)
REGISTER(DExpelMember)
REGISTER(DChangeLeader)
REGISTER(DSubLeader)
REGISTER(DEditClan)
REGISTER(DRefreshSuggest)
REGISTER(DSearchClan)
REGISTER(DReceiveClanReward)

}  // namespace game
