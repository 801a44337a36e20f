/*
 * Starts a result with its optional maps null and derives the star total, the win and the reward
 * flag from fields that the builders set.
 */
#include "game/battle/records/battle_result_data.h"

#include <cmath>

#include "game/battle/records/unit_damage_record.h"
#include "runtime/base/number.h"
#include "runtime/base/type.h"

namespace game {

REGISTER(UnitDamageRecord)
REGISTER(BattleResultData)

// The server expects unused maps to be null, not absent.
BattleResultData::BattleResultData() {
    for (Presence* map : std::initializer_list<Presence*>{&EnemyDeadMap, &BuildingHpPercentMap, &BowResult})
        map->state = Presence::Null;
}

void BattleResultData::ComputeDerivedFields() {
    // Rounded up before the sweep factor: 0.5 * 1.5 * 10 = 7.5 becomes 8, times 3 sweeps is 24.
    TileStarTotal = std::max(1, sweep) * ToInt(std::ceil(TileStarKill * (1 + TileStarBuff) * float(TileStarBase)));
    PlayerWin = Status == Won;
    HasReward = !ItemRewards.empty() || !ItemBonus.empty() || TileStarBase > 0;
}

}  // namespace game
