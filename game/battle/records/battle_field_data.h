// The layout of a battlefield: 28 tiles, numbered column by column.
#pragma once
#include "game/common.h"
#include "runtime/base/enumeration.h"
#include "runtime/base/fields.h"
#include "runtime/base/math.h"
#include "runtime/base/ordered_map.h"

namespace game {

ENUM(EMiniMapTileType, None = -10, Enemy = -1, Normal, Player, Tower = 9, Castle)
ENUM(ETileDirection, FlatSideDown, CornerSideDown)

// The positions of the tiles, for the battle and for the mini maps.
struct VerticalTileGridSettings {
    static constexpr std::array gridShape{3, 4, 5, 4, 5, 4, 3};  // tiles per column, from the left
    static constexpr int tileCount = 28;

    VerticalTileGridSettings(float tileSize, float tileSpacing) : TileSize(tileSize), TileSpacing(tileSpacing) {}
    std::vector<Vector2> GenerateTilePositions() const;  // centers, by tile number

    float TileSize;  // from center to corner
    float TileSpacing;
    ETileDirection TileDirection = ETileDirection::FlatSideDown;
};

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
    // These three omit negative entries, except that of the castle.
    std::vector<int> GenerateEnemyTileIndices(bool isPlayerOffenceSide) const;
    std::vector<int> GenerateUnitTileIndices(bool isQuestOffence, bool isOffence) const;
    std::vector<int> GenerateBuildingTileIndices() const;  // the castle, then the towers

    std::vector<std::string> GetTilePrefabKeys() const;  // with the style's standard tile filled in
    // Tile numbers by role. A role without tiles is absent.
    OrderedMap<EMiniMapTileType, std::vector<int>> GetBattleFieldOverview(bool isPlayerOffenceSide) const;
};

}  // namespace game
