#include "game/player/records/contests/player_pvp.h"

#include "game/player/records/belongings/player_item_data.h"
#include "game/player/records/cards/player_card_data.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(PVPRankData)
REGISTER(EnemyBattleUnits)
REGISTER(EnemyUnitBuff)
REGISTER(PVPDefenseData)
REGISTER(PVPMatchData)
REGISTER(PlayerPVP)

}  // namespace game
