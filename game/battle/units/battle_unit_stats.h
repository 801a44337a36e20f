// A unit's computed stats and HP. Shared: camps, the result and the boss bar read it long after the unit is gone.
#pragma once
#include "game/battle/units/health_point_info.h"
#include "game/player/stats/final_stats.h"

namespace game {

class BattleUnitStats : public Entity {
public:
    BattleUnitStats(const BattleCampInfo& campInfo, Shared<const BattleUnitData> unitData, Shared<PlayerItemData> itemData,
                    int plus);

    const Shared<const BattleUnitData>& UnitData() const { return FinalStats.UnitData(); }
    void OnFinalStateUpdated(const game::FinalStats& stats) { HpInfo.UpdateHPMax(stats.Hp); }

    game::FinalStats FinalStats;
    HealthPointInfo HpInfo;
};

using UnitStatsList = std::vector<Shared<BattleUnitStats>>;

}  // namespace game
