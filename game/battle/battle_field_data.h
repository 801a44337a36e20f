// The layout of a battlefield: 28 tiles, numbered column by column.
#pragma once
#include "game/common.h"
#include "runtime/base/fields.h"

namespace game {

// A negative tile number means no tile. The tile lists are indexed by slot number.
struct BattleFieldData {
    std::string sceneIndex;
    int tileStyleIndex = 0;
    std::vector<std::string> tilePrefabIndices;  // a model for each tile; empty for a hole
    int castleTileNumber = -1;
    std::vector<int> towerTileNumbers;
    std::vector<int> playerOffenceTileNumbers, enemyDefenceTileNumbers;  // when the player attacks
    std::vector<int> enemyOffenceTileNumbers, playerDefenceTileNumbers;  // when the player defends
    FIELDS(sceneIndex, tileStyleIndex, tilePrefabIndices, castleTileNumber, towerTileNumbers, playerOffenceTileNumbers,
           enemyDefenceTileNumbers, enemyOffenceTileNumbers, playerDefenceTileNumbers)

    const std::vector<int>& GeneratePlayerTileIndices(bool isPlayerOffenseSide) const {
        return isPlayerOffenseSide ? playerOffenceTileNumbers : playerDefenceTileNumbers;
    }
};

}  // namespace game
