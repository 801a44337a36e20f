// Opponents in the arena: who they are, and whom they leave behind to defend them.
#pragma once
#include "game/player/records/player_card_data.h"
#include "game/player/records/player_item_data.h"
#include "runtime/base/ordered_map.h"

namespace game {

struct PVPRankData {
    std::string name;
    int level = 0;
};

struct EnemyBattleUnits {
    std::vector<std::shared_ptr<PlayerCardData>> heroes, soldiers;
    std::vector<std::shared_ptr<PlayerItemData>> items;
};

struct EnemyUnitBuff {
    OrderedMap<int, std::vector<int>> skinBuffMap;  // the buffs of each group of units
};

struct PVPDefenseData {
    OrderedMap<int, int> positionsMap;  // from the places 1 to 6 to the heroes; counts only if it has all six
    EnemyBattleUnits enemyBattleUnits;
    EnemyUnitBuff enemyUnitBuff;

    std::vector<std::shared_ptr<struct BuffData>> GetUnitSkinBuffList(int groupIndex) const;
};

}  // namespace game
