/*
 * Turns the prefab keys of a battle field record into placed tile objects, and later answers
 * position queries from them. Build must finish first: it loads the prefabs into tilePrefabMap,
 * GenerateTiles fills tileMap and summonPointGroups from them, and UpdateNavMeshData derives the
 * walkable area from the active tiles. The queries go from a slot in one side's list to a tile
 * number, and through tileMap to a position. Whether the player attacks or defends is fixed at
 * construction and decides which list belongs to whom.
 */
#include "game/battle/field/battle_tile_controller.h"

#include "framework/core/utils/string_extension.h"
#include "game/battle/camps/battle_camp_base.h"
#include "game/battle/camps/battle_unit_service.h"
#include "game/battle/flow/battle_info.h"
#include "game/ui/common/tutorial_tag.h"
#include "runtime/draw/stage/mesh_renderer.h"
#include "runtime/navigation/nav_field.h"

namespace game {

BattleTileController::BattleTileController(BattleFieldData fieldData, bool playerOffenceSide)
    : fieldData(std::move(fieldData)), playerOffenceSide(playerOffenceSide) {}

Routine BattleTileController::Build(Action<> onCompleted) {
    // Style 7 gives "b007_3"; with style 0 the key keeps its initial value from the header.
    if (fieldData.tileStyleIndex != 0) summonPointAssetKey = Format("b{0:000}_3", fieldData.tileStyleIndex);
    else LogInfo(Format("找不到地塊風格編號:{0}", 0));  // no such tile style

    auto keys = fieldData.GetTilePrefabKeys();
    std::vector<std::string> addresses{summonPointAssetKey};
    // The summon key is already in the list and repeated keys are dropped, so one address is
    // requested once however many tiles use it. An empty key means that the number has no tile.
    for (auto& key : keys)
        if (!key.empty() && !std::ranges::count(addresses, key)) addresses.push_back(key);
    auto request = AssetLoader::AssetListRequest<Template>(addresses, EMergeMode::Union, CacheMethod::CacheUntilSceneExit);
    co_await request->LoadUntilDone();
    // The map is filled by object name but read by asset key in GenerateTiles, so a prefab's root
    // object must be named exactly like its key.
    for (auto& model : request->Result()) tilePrefabMap[model->object->name] = model;

    // The tiles must exist before the walkable area is computed from them, and the callback comes
    // last so that its receiver can already query positions.
    GenerateTiles(keys);
    UpdateNavMeshData();
    onCompleted();
}

void BattleTileController::Dispose() { NavField::Remove(); }

void BattleTileController::GenerateTiles(const std::vector<std::string>& keys) {
    // The player's own slots and the attackers' summon tiles are the same list only when the
    // player attacks. When the player defends, the summon look goes to the enemy's tiles while the
    // slots stay with the player.
    auto& slotTiles = fieldData.GeneratePlayerTileIndices(playerOffenceSide);
    auto& summonTiles = playerOffenceSide ? slotTiles : fieldData.enemyOffenceTileNumbers;
    bool isTutorial = Game::BattleInfo && GameTable::Tutorial &&
                      GameTable::Tutorial->CheckInBattleTutorial(Game::BattleInfo->QuestData()->Index);
    auto& root = Object::Create("RawTileGrid");
    grassEffectRoot = &Object::Create("GrassGrid");
    auto centers = gridSettings.GenerateTilePositions();

    for (int number = 0; number < int(keys.size()); ++number) {
        bool isSummonTile = Game::BattleInfo && std::ranges::count(summonTiles, number);
        // With the summon point effect on, a summon tile takes the shared prefab in place of its
        // own key, even if that key is empty.
        auto& key = isSummonTile && Game::IsSummonPointEffect() ? summonPointAssetKey : keys[number];
        // A skipped number leaves a gap in tileMap, and GetTilePosition throws for it.
        if (key.empty()) continue;
        auto& object = Instantiate(*tilePrefabMap.At(key)->object, &root);
        object.name = Format("tile_{0:00}", number);
        // Ordinary tiles are turned by a random multiple of 60 degrees, for example 120 for a draw
        // of 2. Summon tiles keep the rotation of their prefab.
        if (!isSummonTile) object.GetTransform().SetRotation(Quaternion::Euler({0, 60.f * Random::visuals.Range(0, 6), 0}));
        auto& tile = object.GetOrAdd<BattleFieldTile>();
        if (!tile.meshRenderer) tile.meshRenderer = object.GetInChildren<MeshRenderer>();
        tile.UpdatePosition(centers.at(number));
        tileMap[number] = &tile;

        // The slot is the place of the number in the player's list: with tiles 12, 7 and 3, tile 7
        // is slot 1, and a tile outside the list gets -1.
        auto found = std::ranges::find(slotTiles, number);
        int slot = found == slotTiles.end() ? -1 : int(found - slotTiles.begin());
        if (isTutorial && isSummonTile) object.AddComponent<TutorialTag>().SetTag(Format("summon_{0}", slot), false);
        if (slot >= 0) object.AddComponent<BattleSummonPoint>().Init();
    }
    // A second pass in list order is needed because the loop above runs by tile number. It makes
    // index i of summonPointGroups the point of slot i. The walkable area is not rebuilt here,
    // since Build does that once afterwards.
    for (int number : slotTiles) {
        summonPointGroups.emplace_back(tileMap.At(number)->Get<BattleSummonPoint>());
        TurnOnSummonPointGroup(int(summonPointGroups.size()) - 1, false);
    }
}

// Inactive tiles are left out of the walkable area, so this has to run again after a tile is
// switched on.
void BattleTileController::UpdateNavMeshData() {
    Positions centers;
    for (auto& [number, tile] : tileMap)
        if (tile->GetObject().IsActive()) centers.push_back(tile->GetTransform().Position());
    NavField::Build(centers, gridSettings.TileSize);
    MoveDecorations();
}

// Takes grass and effect parts out of their tiles and gathers them under one root. Parts moved by
// an earlier run are no longer children of a tile, so a repeated run does not find them again.
void BattleTileController::MoveDecorations() {
    for (auto& [number, tile] : tileMap)
        for (auto* part : tile->GetObject().GetAllInChildren<Transform>(false))
            if (auto& object = part->GetObject(); object.tag == "battle_grass" || object.tag == "battle_tile_effect")
                object.SetParent(grassEffectRoot.get());
}

Vector3 BattleTileController::GetTilePosition(int tileIndex) const {
    if (auto* tile = tileMap.Find(tileIndex)) return (*tile)->GetTransform().Position();
    std::vector<int> numbers;
    for (auto& [number, tile] : tileMap) numbers.push_back(number);
    throw std::out_of_range(
        // "No such tile"
        Format("地塊編號不存在: {0},GetTilePosition tileMap.Keys:{1}", tileIndex, StringExtension::ConcatToString(numbers)));
}

BattleTileController::Positions BattleTileController::PositionsOfSlots(const std::vector<int>& tileNumbers,
                                                                       std::span<const int> slots) const {
    Positions positions;
    // Two lookups per slot: with tile numbers 12, 7 and 3, slot 2 leads to tile 3 and then to its
    // position. Either lookup throws std::out_of_range on failure.
    for (int slot : slots) positions.push_back(GetTilePosition(tileNumbers.at(slot)));
    return positions;
}

BattleTileController::Positions BattleTileController::GeneratePlayerTilePositions(std::span<const int> tileIndices) const {
    auto& tiles = fieldData.GeneratePlayerTileIndices(playerOffenceSide);
    // This limits how many entries are used, not their values: of 7 entries for 5 slots the first
    // 5 are converted, and a slot number of 5 among them still throws.
    return PositionsOfSlots(tiles, tileIndices.first(std::min(tiles.size(), tileIndices.size())));
}

BattleTileController::Positions BattleTileController::GenerateEnemyTilePositions(std::span<const int> tileIndices) const {
    return PositionsOfSlots(fieldData.GenerateEnemyTileIndices(playerOffenceSide), tileIndices);
}

BattleTileController::Positions BattleTileController::GenerateUnitTilePositions(std::span<const int> tileIndices,
                                                                                bool isOffence) const {
    return PositionsOfSlots(fieldData.GenerateUnitTileIndices(playerOffenceSide, isOffence), tileIndices);
}

std::optional<BattleTileController::Positions> BattleTileController::GenerateBuildingTilePositions() const {
    auto numbers = fieldData.GenerateBuildingTileIndices();
    // A single missing tile discards the positions gathered so far, so the caller gets the
    // complete list or nothing.
    try {
        Positions positions;
        for (int number : numbers) positions.push_back(GetTilePosition(number));
        return positions;
    } catch (const std::out_of_range& error) {
        LogError(error.what());
        LogError("GenerateBuildingTilePositions() buildingTileIndices:" + StringExtension::ConcatToString(numbers));
        return std::nullopt;
    }
}

std::optional<Vector3> BattleTileController::FindBuildingTilePosition(std::size_t slot) const {
    auto numbers = fieldData.GenerateBuildingTileIndices();
    // Both conditions are tested beforehand, so a missing building is an ordinary empty result
    // here, without an exception or a log entry.
    if (slot >= numbers.size() || !tileMap.Contains(numbers[slot])) return std::nullopt;
    return GetTilePosition(numbers[slot]);
}

Vector3 BattleTileController::GetInitialCameraLookAtPosition() const {
    // An attacking player starts at the tile of the first slot, which requires a list that is not
    // empty; a defending player starts at the castle.
    return GetTilePosition(playerOffenceSide ? fieldData.playerOffenceTileNumbers.at(0) : fieldData.castleTileNumber);
}

Vector3 BattleTileController::GetFinalCameraLookAtPosition() const {
    return playerOffenceSide ? Game::BattleUnitManager->EnemyCamp()->FinalCameraLookatPoint : Vector3();
}

// Filters a copy, so summonPointGroups keeps its slot order. An index into the result is not a
// slot number: if slot 1 is inactive, entry 1 is slot 2.
BattleTileController::SummonPoints BattleTileController::GetPlayerActiveSummonPoints() const {
    auto points = summonPointGroups;
    std::erase_if(points, [](auto& point) { return !point->GetObject().ActiveSelf(); });
    return points;
}

// Pass true for updateNavMesh when the tile was inactive, or units cannot walk on it until the
// next rebuild.
void BattleTileController::TurnOnSummonPointGroup(int groupIndex, bool updateNavMesh) {
    auto& point = summonPointGroups.at(groupIndex);
    point->GetObject().SetActive(true);
    point->TurnOn(true);
    if (updateNavMesh) UpdateNavMeshData();
}

void BattleTileController::TurnOffSummonPointGroup(int groupIndex) { summonPointGroups.at(groupIndex)->TurnOff(); }

}  // namespace game
