#include "game/player/records/people/player_clan.h"

#include "runtime/base/type.h"

namespace game {

REGISTER(ClanBasicUser)
REGISTER(ClanUserInfo)
REGISTER(BasicClan)
REGISTER(ClanSuggest)
REGISTER(ClanInfo)
REGISTER(DailyClan)
REGISTER(ClanBoss)
REGISTER(PlayerClan)

}  // namespace game
