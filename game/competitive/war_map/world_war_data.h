// The authored layout of the world war map. It is loaded as a Record, so the game only sees it as const.
#pragma once
#include "game/ui/screen.h"

namespace game {

ENUM(EWorldWar_BlockSubType, Empty, Protected = 11, Camping, Tent, Castle, Wall = 99)
ENUM(EWorldWar_BlockAreaType, None, A, B, C, D, EnumCount)
ENUM(EWorldWar_BlockResourceType, None, Gas, Oil, Mine)
ENUM(EWorldWar_TagType, None = -1, Marshel, GuildLeader_1, GuildLeader_2, GuildLeader_3, GuildLeader_4, GuildLeader_5)

struct WorldWarData {
    std::string name;
    int mapWidth = 19, mapHeight = 15;

    // By tile number. Tiles are numbered column by column, from the south-west corner.
    std::vector<std::string> tileGroundPrefabIndices, tileBuildingPrefabIndices;  // the ground is used without a building
    std::vector<int> enemyDefenceTileNumbers, playerPVPDefenceTileNumbers;        // quest ids, or -1
    std::vector<EWorldWar_Camp> tileCampTypes;
    std::vector<EWorldWar_BlockMainType> tileMainTypes;
    std::vector<EWorldWar_BlockAreaType> tileAreaTypes;
    std::vector<EWorldWar_BlockResourceType> tileResourceTypes;
    std::vector<float> yRotate;

    std::vector<Vector3> campCameraPos;  // by camp id - 1
    std::vector<int> campCastleTileNumbers;
    std::vector<int> remainTileNumbers;  // entry 3 is the center of the remains, or -1
    std::vector<int> DefaultEnemyDefenceNumber{-1, -1, -1, -1, -1}, DefaultPlayerPVPDefenceNumber{-1, -1, -1, -1, -1};

    FIELDS(name, mapWidth, mapHeight, tileGroundPrefabIndices, tileBuildingPrefabIndices, enemyDefenceTileNumbers,
           playerPVPDefenceTileNumbers, tileCampTypes, tileMainTypes, tileAreaTypes, tileResourceTypes, yRotate, campCameraPos,
           campCastleTileNumbers, remainTileNumbers, DefaultEnemyDefenceNumber, DefaultPlayerPVPDefenceNumber)

    std::vector<std::string> GetTileGroundPrefabKeys() const { return tileGroundPrefabIndices; }
    std::vector<std::string> GetTileBuildingPrefabKeys() const { return tileBuildingPrefabIndices; }
    static std::vector<int> GenerateAvailableTileIndices(std::vector<int> source);  // drops the negative entries
    std::vector<int> GenerateEnemyTileIndices() const { return GenerateAvailableTileIndices(enemyDefenceTileNumbers); }

    int RemainsCenter() const { return remainTileNumbers.size() > 3 ? remainTileNumbers[3] : -1; }
    int CountCompleteTiles() const;  // the length of the shortest per-tile array

    // Unused interface (docs/architecture.md)
    std::vector<int> GeneratePlayerPVPTileIndices() const { return GenerateAvailableTileIndices(playerPVPDefenceTileNumbers); }
};

}  // namespace game
