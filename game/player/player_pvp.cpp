/*
 * Resolves a unit group's skin buff ids to buff rows, in their stored order; an unknown group
 * gives an empty list.
 */
#include "game/player/records/contests/player_pvp.h"

#include "game/tables/game_table.h"

namespace game {

std::vector<std::shared_ptr<BuffData>> PVPDefenseData::GetUnitSkinBuffList(int groupIndex) const {
    std::vector<std::shared_ptr<BuffData>> buffs;
    if (auto* ids = enemyUnitBuff.skinBuffMap.Find(groupIndex))
        for (int id : *ids) buffs.push_back(GameTable::BuffData(id));
    return buffs;
}

}  // namespace game
