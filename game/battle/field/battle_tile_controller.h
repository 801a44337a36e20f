// Places the tiles of a field record, builds the walkable area from them, and converts slot numbers to positions.
#pragma once
#include "game/battle/field/battle_field_tile.h"
#include "game/battle/records/battle_field_data.h"

namespace game {

class BattleTileController : public Entity {
public:
    using SummonPoints = std::vector<Ref<BattleSummonPoint>>;
    using Positions = std::vector<Vector3>;

    BattleTileController(BattleFieldData fieldData, bool playerOffenceSide);
    Routine Build(Action<> onCompleted);  // loads the tile models first
    void Dispose();                       // removes the walkable area

    // A tile number without a tile throws, as does a slot beyond its side's list.
    Vector3 GetTilePosition(int tileIndex) const;
    Positions GeneratePlayerTilePositions(std::span<const int> tileIndices) const;  // no more than the player has slots
    Positions GenerateUnitTilePositions(std::span<const int> tileIndices, bool isOffence) const;
    std::optional<Vector3> FindBuildingTilePosition(std::size_t slot) const;  // slot 0 is the castle
    Vector3 GetInitialCameraLookAtPosition() const;
    Vector3 GetFinalCameraLookAtPosition() const;

    SummonPoints GetPlayerActiveSummonPoints() const;
    void TurnOnSummonPointGroup(int groupIndex, bool updateNavMesh);

private:
    void GenerateTiles(const std::vector<std::string>& keys);
    void UpdateNavMeshData();
    void MoveDecorations();
    Positions PositionsOfSlots(const std::vector<int>& tileNumbers, std::span<const int> slots) const;

    const BattleFieldData fieldData;
    const bool playerOffenceSide;
    const VerticalTileGridSettings gridSettings{3.35f, 0};
    OrderedMap<int, Ref<BattleFieldTile>> tileMap;
    OrderedMap<std::string, Shared<Template>> tilePrefabMap;
    SummonPoints summonPointGroups;  // every group is a single point, one for each of the player's slots
    Ref<Object> grassEffectRoot;
    std::string summonPointAssetKey = "b001_3";

public:
    // Unused interface (docs/architecture.md)
    Positions GenerateEnemyTilePositions(std::span<const int> tileIndices) const;
    // Castle, then towers; absent, and logged, if one has no tile.
    std::optional<Positions> GenerateBuildingTilePositions() const;
    const SummonPoints& GetAllSummonPoint() const { return summonPointGroups; }
    void TurnOffSummonPointGroup(int groupIndex);
};

}  // namespace game
