/*
 * Registers the arena record and the rank, battle unit, buff, defense and match types that
 * accompany it.
 */
#include "game/player/records/player_pvp.h"

#include "game/player/records/player_card_data.h"
#include "game/player/records/player_item_data.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(PVPRankData)
REGISTER(EnemyBattleUnits)
REGISTER(EnemyUnitBuff)
REGISTER(PVPDefenseData)
REGISTER(PVPMatchData)
REGISTER(PlayerPVP)

}  // namespace game
