/*
 * Loads the tile templates and the layout, creates one object per hexagon, and answers queries
 * about neighbours, ranges and ownership. StartAssetLoad fixes the order: templates first, so that
 * CheckModel can find them, then the layout, the tiles and the boss models, and last the tiles'
 * Init and the quest index that UpdateData walks. Tiles are kept under two keys: the text of the
 * cube index for geometric lookups, and a running number that also indexes the layout's arrays.
 * Code that creates tiles must therefore keep the order in which the layout counts them.
 */
#include "game/competitive/war_map/grid.h"

#include <numbers>
#include "game/battle/effects/battle_resource_library.h"
#include "game/competitive/war_map/game_world_war_data.h"
#include "game/game_layer.h"
#include "game/maps/map_utils.h"
#include "runtime/draw/stage/line_renderer.h"
#include "runtime/files/files.h"
#include "runtime/physics/collider.h"

namespace game {

REGISTER(Grid)
REGISTER(WorldWarTilePreview)

namespace {

// "number;x,y,z;kind;camp or resource;area;quest"
std::string CoordinateRecord(const WorldWarTile& tile, Vector3 coord) {
    using enum EWorldWar_BlockMainType;
    // Kind 4 takes every type not named here. Start tile 7 at (1, 2, -3) of camp 2, with area 0
    // and quest -1, becomes "7;1,2,-3;1;2;0;-1".
    auto type = tile.MainType();
    int kind = type == Start ? 1 : type == Normal ? 2 : type == Resource ? 3 : type == Remains ? 5 : 4;
    int subValue = type == Start ? int(tile.CampType()) : type == Resource ? int(tile.SourceType()) : 0;
    return Format("{0};{1},{2},{3};{4};{5};{6};{7}", tile.Key(), int(coord.x), int(coord.y), int(coord.z), kind, subValue,
                  int(tile.AreaType()), tile.QuestId());
}

void MoveToPreviewLayer(Object& object) {
    // Each object has its own layer, so the recursion has to reach all descendants.
    object.layer = LayerIndex(EGameLayer::RenderTextureObject);
    for (auto& child : object.Children()) MoveToPreviewLayer(*child);
}

// A marker is a single object that moves from tile to tile. It gets its parent first, because the
// height is relative to the tile.
void AttachMarker(Object& marker, Transform& tile, float height, bool shown) {
    marker.SetParent(&tile.GetObject(), false);
    marker.GetTransform().SetLocalPosition({0, height, 0});
    marker.SetActive(shown);
}

}  // namespace

Grid::WorldWarTilePrefabGroup::WorldWarTilePrefabGroup(std::string label, Shared<AssetListRequest<Template>> request)
    : label(std::move(label)), request(std::move(request)) {
    // The parameter of the same name has been moved from, so this-> is needed to reach the member.
    // If two templates share a name, the later one wins.
    for (auto& sample : this->request->Result()) tilePreabs[sample->object->name] = sample;
}

const Object* Grid::WorldWarTilePrefabGroup::GetTilePrefab(std::string_view name) const {
    auto* found = tilePreabs.Find(name);
    return found ? (*found)->object.get() : nullptr;
}

void Grid::WorldWarTilePrefabGroup::Release() {
    tilePreabs.clear();
    request->Release();
}

void Grid::Awake() {
    // The first grid stays the instance, and a second one only logs the error.
    if (inst) LogError("Multiple Grid Exist!!,inst:" + inst->Name() + ",this:" + Name());
    else inst = this;
    if (selectEffect) selectEffect->SetActive(false);
    // The order of this list sets the flag numbers: the marshal is 0 and the guild leaders are 1
    // to 5.
    for (int tag = 0; auto& flag : {marshalSelect, guildLeader01_Select, guildLeader02_Select, guildLeader03_Select,
                                    guildLeader04_Select, guildLeader05_Select})
        flagDic[tag++] = flag;
}

const Object* Grid::CheckModel(std::string_view name) {
    return inst && inst->TilePrefabCaches ? inst->TilePrefabCaches->GetTilePrefab(name) : nullptr;
}

Routine Grid::StartAssetLoad(Action<Layout> call) {
    co_await RunTied(this, RefreshGoCache("worldwartile", {}, {}));
    auto layout = AssetLoader::AssetRequest<Record<WorldWarData>>(WorldWarDataID, CacheMethod::CacheUntilSceneExit);
    co_await layout->LoadUntilDone();
    // May be null. GenerateGrid then uses the component's own width and height and creates tiles
    // without layout data.
    CurWorldWarData = layout->Result();
    GenerateGrid();

    auto& library = GetObject().GetOrAdd<BattleResourceLibrary>();
    Game::SetupBattleServices();
    if (auto bosses = BossUnits(); bosses.empty()) {
        LogError("Grid.StartAssetLoad bossUnits.Count == 0");
    } else {
        // Turns the callback into something to wait for, so that the tiles' Init below runs after
        // the boss models have been preloaded.
        Completion loaded;
        library.PreloadBattleUnitDatas(bosses, loaded.Callback());
        co_await loaded.Wait();
    }
    for (auto& [number, tile] : worldwarTileList) {
        tile->Init();
        // Negative quest ids are left out. If two tiles had the same quest, the later one would
        // replace the earlier.
        if (tile->QuestId() >= 0) worldwarTileQuestIdDic[tile->QuestId()] = tile;
    }
    call(CurWorldWarData);
}

Routine Grid::RefreshGoCache(std::string label, Action<float> onProgress, Action<> onComplete) {
    auto request = AssetLoader::AssetListRequest<Template>({label}, EMergeMode::Union, CacheMethod::Permanent);
    // Loading the templates counts as the first half of the caller's progress, so a fraction of
    // 0.6 is reported as 0.3.
    request->OnUpdate({this, [=](float fraction) { onProgress(fraction / 2); }});
    co_await request->LoadUntilDone();
    TilePrefabCaches = MakeShared<WorldWarTilePrefabGroup>(label, request);
    onComplete();
}

void Grid::GenerateGrid() {
    if (CurWorldWarData) {
        mapWidth = CurWorldWarData->value.mapWidth;
        mapHeight = CurWorldWarData->value.mapHeight;
    } else {
        LogError("GenerateGrid curWorldWarData == null");
    }
    LogInfo(Format("GenerateGrid mapWidth:{0},mapHeight:{1}", mapWidth, mapHeight));
    // Also sets HexGridSum back to 0, so that the new tiles are numbered from the start of the
    // layout's arrays.
    ClearGrid();
    switch (mapShape) {
        case MapShape::Rectangle: GenerateRectangle(); break;
        case MapShape::Hexagon: GenerateHexagon(); break;
        case MapShape::Parrallelogram: GenerateParallelogram(); break;
        case MapShape::Triangle: GenerateTriangle(); break;
    }
    // Without a layout both numbers are equal, so the missing layout is not reported a second time
    // here.
    if (int complete = CurWorldWarData ? CurWorldWarData->value.CountCompleteTiles() : HexGridSum; complete < HexGridSum)
        LogError(Format("GenerateGrid: the layout describes only {0} of {1} tiles", complete, HexGridSum));
}

// The loop asks for child 0 until there is none, so it relies on Destroy detaching the child at
// once. The mesh is kept for the next map.
void Grid::ClearGrid() {
    LogInfo("Clearing grid...");
    while (auto* child = GetObject().Child(0)) child->Destroy();
    HexGridSum = 0;
    tilesDic.clear();
    worldwarTileList.clear();
    worldwarTileQuestIdDic.clear();
    tilesHexGridData.clear();
}

const MeshPtr& Grid::GetMesh() {
    // Made on first use and then shared, so the radius and orientation must be set before the
    // first call.
    if (!hexMesh) hexMesh = Tile::GetHexMesh(hexRadius, hexOrientation);
    return hexMesh;
}

void Grid::GenerateRectangle() {
    LogInfo("Generating rectangular shaped grid...");
    // Each row starts b / 2 further back to cancel the slant of the axes. With a width of 4, row 3
    // runs from a = -1 to 2 and starts at -1 + 1.5 = 0.5 tiles, so rows alternate by half a tile
    // instead of drifting sideways.
    if (hexOrientation == HexOrientation::Pointy) {
        for (int b = 0; b < mapHeight; ++b)
            for (int a = -(b / 2); a < mapWidth - b / 2; ++a) AddTile("WorldWarTile", a, b);
        return;
    }
    // The same correction by column. This branch also passes the cube coordinates on, which end up
    // in the tile and its coordinate record.
    for (int a = 0; a < mapWidth; ++a)
        for (int b = -(a / 2); b < mapHeight - a / 2; ++b)
            AddTile("WorldWarTile", a, b, OriginPos, {float(a), float(b), float(-a - b)});
    // Looked up after the loop, when the center tile exists. Tile numbers start at 0, so -1 finds
    // nothing.
    int center = CurWorldWarData ? CurWorldWarData->value.RemainsCenter() : -1;
    if (auto* tile = worldwarTileList.Find(center)) (*tile)->CheckRemain(center);
}

void Grid::GenerateHexagon() {
    LogInfo("Generating hexagonal shaped grid...");
    int size = std::max(mapWidth, mapHeight);
    // The limits on b keep a, b and -a - b all within the size. For size 2, the columns hold 3, 4,
    // 5, 4 and 3 tiles, 19 in total.
    for (int a = -size; a <= size; ++a)
        for (int b = std::max(-size, -a - size); b <= std::min(size, -a + size); ++b) AddTile("Hex", a, b, {0, OriginPos.y, 0});
}

void Grid::GenerateParallelogram() {
    LogInfo("Generating parrellelogram shaped grid...");
    // Both limits are included, so width 3 and height 2 give 4 * 3 = 12 tiles.
    for (int a = 0; a <= mapWidth; ++a)
        for (int b = 0; b <= mapHeight; ++b) AddTile("Hex", a, b);
}

void Grid::GenerateTriangle() {
    LogInfo("Generating triangular shaped grid...");
    int size = std::max(mapWidth, mapHeight);
    // Each column is one tile shorter than the last: size 2 gives 3 + 2 + 1 = 6 tiles.
    for (int a = 0; a <= size; ++a)
        for (int b = 0; b <= size - a; ++b) AddTile("Hex", a, b);
}

void Grid::AddTile(const char* name, int a, int b, Vector3 origin, Vector3 gridCoord) {
    constexpr float root3 = std::numbers::sqrt3_v<float>;
    float u = float(a), v = float(b);
    // In the flat layout a step in a moves 1.5 radii along x and half a tile along z. For a = 2, b
    // = -1 and radius 1 this gives x = 3 and z = 0, level with the first tile of column 0.
    Vector3 offset = hexOrientation == HexOrientation::Pointy ? Vector3(root3 * (u + v / 2), 0, 1.5f * v)
                                                              : Vector3(1.5f * u, 0, root3 * (v + u / 2));
    Vector3 position = origin + offset * hexRadius;
    // The three parts must add up to 0; Distance depends on it.
    CubeIndex index(a, b, -a - b);

    auto& object = Object::Create(Format("{0}{1}_{2}", name, index.ToString(), HexGridSum), &GetObject());
    object.GetTransform().SetPosition(position);
    auto& tile = object.AddComponent<Tile>();
    auto& warTile = object.AddComponent<WorldWarTile>();
    tile.index = index;
    if (CurWorldWarData) ApplyLayout(warTile, tile, gridCoord);
    if (addColliders) {
        auto& collider = object.AddComponent<MeshCollider>();
        for (auto& vertex : GetMesh()->vertices) collider.vertices.push_back(vertex.position);
        collider.triangles.assign(GetMesh()->triangles.begin(), GetMesh()->triangles.end());
    }
    if (drawOutlines) {
        auto& outline = object.AddComponent<LineRenderer>();
        outline.material = lineMaterial;
        // Corner 6 is corner 0 again, which closes the outline.
        for (int corner = 0; corner <= 6; ++corner)
            outline.points.push_back(Tile::Corner(position, hexRadius, corner, hexOrientation));
        tile.LineWidth(0.1f);
        tile.LineColour({0, 0, 0, 1});
    }
    tilesDic[index.ToString()] = &tile;
    // The number goes up only here, after the object's name and ApplyLayout have used it, so that
    // all of them agree on it.
    worldwarTileList[HexGridSum++] = &warTile;
}

// A tile that the layout does not describe is empty ground.
void Grid::ApplyLayout(WorldWarTile& warTile, Tile& tile, Vector3 gridCoord) {
    auto& map = CurWorldWarData->value;
    // Numbers below CountCompleteTiles have an entry in each array. With 100 complete tiles, 99 is
    // the last one read, and tile 100 gets empty names and -1 for both defence numbers.
    auto n = std::size_t(HexGridSum);
    if (HexGridSum < map.CountCompleteTiles())
        warTile.Set(HexGridSum, gridCoord, map.tileGroundPrefabIndices[n], map.tileBuildingPrefabIndices[n], map.tileCampTypes[n],
                    map.tileMainTypes[n], map.tileAreaTypes[n], map.tileResourceTypes[n], map.enemyDefenceTileNumbers[n],
                    map.yRotate[n], tile, map.playerPVPDefenceTileNumbers[n]);
    else warTile.Set(HexGridSum, gridCoord, "", "", {}, EWorldWar_BlockMainType::None, {}, {}, -1, 0, tile, -1);
    // Must follow Set, because the record is read back from the tile.
    tilesHexGridData.push_back(CoordinateRecord(warTile, gridCoord));
}

void Grid::OutputHexCoordData() const {
    std::string text;
    for (auto& record : tilesHexGridData) text += record + "\n";
    // Without a layout no records are collected, and an existing file is left alone.
    if (!text.empty()) WriteFile("Assets/Game/AssetBundles/worldwar/HexCoordData.txt", text);
}

Tile* Grid::TileAt(CubeIndex index) const {
    auto* found = tilesDic.Find(index.ToString());
    return found ? found->get() : nullptr;
}

Grid::TileList Grid::Neighbours(const Tile& tile) const {
    TileList neighbours;
    // A tile at the edge gets fewer than six, since lookups outside the map return null.
    for (auto direction : directions)
        if (auto* neighbour = TileAt(tile.index + direction)) neighbours.push_back(neighbour);
    return neighbours;
}

OrderedMap<std::string, Tile*> Grid::NeighbourDic(const Tile& tile) const {
    OrderedMap<std::string, Tile*> neighbours;
    for (auto* neighbour : Neighbours(tile)) neighbours[neighbour->index.ToString()] = neighbour;
    return neighbours;
}

std::vector<WorldWarTile*> Grid::NeighboursWorldWarTile(const Tile& tile) const {
    std::vector<WorldWarTile*> neighbours;
    for (auto* neighbour : Neighbours(tile)) neighbours.push_back(neighbour->Get<WorldWarTile>());
    return neighbours;
}

Grid::TileList Grid::TilesInRange(const Tile& center, int range) const {
    TileList tiles;
    // Walks the same hexagon shape as GenerateHexagon, around the center and including it. Range 1
    // gives up to 7 tiles.
    for (int dx = -range; dx <= range; ++dx)
        for (int dy = std::max(-range, -dx - range); dy <= std::min(range, -dx + range); ++dy)
            if (auto* tile = TileAt(center.index + CubeIndex(dx, dy, -dx - dy))) tiles.push_back(tile);
    return tiles;
}

// A step changes two coordinates by 1 each, hence the halving: from (0, 0, 0) to (2, -1, -1) is (2
// + 1 + 1) / 2 = 2 steps.
int Grid::Distance(CubeIndex a, CubeIndex b) { return (std::abs(a.x - b.x) + std::abs(a.y - b.y) + std::abs(a.z - b.z)) / 2; }

bool Grid::IsInvadeAble(const WorldWarTile& targetTile, EWorldWar_Camp campType) const {
    return targetTile.CampType() == campType ||
           std::ranges::count(NeighboursWorldWarTile(targetTile.Tile()), campType, &WorldWarTile::CampType) > 0;
}

std::vector<Shared<const BattleUnitData>> Grid::BossUnits() const {
    std::vector<Shared<const BattleUnitData>> units;
    for (auto& [number, tile] : worldwarTileList)
        if (auto unit = tile->GetBossUnit()) units.push_back(unit);
    return units;
}

void Grid::GetRemainEntrances() const {
    bool found = false;
    for (auto& [number, tile] : worldwarTileList) {
        if (tile->MainType() != EWorldWar_BlockMainType::Remains) continue;
        found = true;
        // The index operator adds an empty entry for a new number. Only an empty one is filled, so
        // a tile stored earlier stays.
        if (auto& known = Game::WorldWarData().RemainTilesDic[number]; !known) known = tile;
    }
    if (!found) LogInfo("GetRemainEntrances 沒有遺跡地塊");  // there are no ruins
}

void Grid::UpdateData(DGetWarDetail& detail) {
    if (!detail.bossMap) {
        LogError("UpdateData bossMap == null");
        // An empty map lets the loop below run, with a warning for each quest.
        detail.bossMap.Emplace();
    }
    for (auto& [questId, tile] : worldwarTileQuestIdDic) {
        // Has to come before GetBossRankData, which adds the missing entry and would hide the gap.
        if (!detail.bossMap->Contains(questId)) LogWarning(Format("UpdateData !bossMap.ContainsKey({0})", questId));
        tile->UpdateData(detail.GetBossRankData(questId));
    }
    // Copied last, so that it includes the entries added above.
    bossMap = *detail.bossMap;
}

void Grid::ShowCampOccupyEffect(EWorldWar_BlockAreaType areaType) {
    for (auto& [number, tile] : worldwarTileList) tile->ShowCampEffect(areaType);
}

void Grid::ShowGridSelect(Transform& t, bool isRemainCenter) { AttachMarker(*selectEffect, t, isRemainCenter ? 1 : 0.05f, true); }

// The number must be one of those given out in Awake, 0 to 5.
void Grid::ShowFlag(Transform& t, int flagNum, bool isShow) { AttachMarker(*flagDic.At(flagNum), t, 0, isShow); }

void Grid::ShowModelPreview(const WorldWarTile& tile) {
    if (modelPreview) modelPreview->Destroy();
    bool isRemains = tile.MainType() == EWorldWar_BlockMainType::Remains;
    auto center = std::ranges::find_if(worldwarTileList, [](auto& entry) { return entry.second->IsRemainCenter(); });
    // Any tile of the remains is previewed as their center. If there is no center, the tile itself
    // is used.
    auto& source = isRemains && center != worldwarTileList.end() ? *center->second : tile;

    modelPreview = &Instantiate(source.GetObject(), &*cameraTarget);
    auto& pose = modelPreview->GetTransform();
    pose.SetLocalPosition(isRemains ? Vector3(0, -0.35f, -1) : Vector3(0, -0.3f, -2));
    pose.SetLocalScale(isRemains ? Vector3(0.7f, 0.7f, 1) : Vector3(1, 1, 1));
    pose.SetLocalRotation(Quaternion::Euler({-30, 0, 0}));
    // The copy brings the tile's effects with it, so they are turned off by name. Names this tile
    // does not have are skipped.
    for (auto* name :
         {"Select_001", "ct001_effect_01", "ct002_effect_01", "ct003_effect_01", "ct004_effect_01", "ct005_effect_01",
          "ct006_effect_01", "effect_bricks", "effect_bricks_get", "effect_treasurePoint", "effect_occupied"})
        if (auto* effect = modelPreview->FindAnywhere(name)) effect->SetActive(false);
    // Keeps the copy from being hit in place of a tile on the map.
    if (auto* collider = modelPreview->GetInChildren<Collider>()) collider->SetEnabled(false);
    modelPreview->Get<WorldWarTile>()->EnableEffect(false);
    MoveToPreviewLayer(*modelPreview);
}

void Grid::GenerateCampEffect() {
    using enum EWorldWar_Camp;
    campEffectDic.clear();
    for (auto camp : {Lancelot, Lion, Eden, Gil}) {
        // A camp without a template gets no entry at all. The others get six hidden copies, with
        // names ending in _0 to _5.
        auto* sample = CheckModel(LandEffectOf(camp));
        for (int i = 0; sample && i < 6; ++i) {
            auto& effect = Instantiate(*sample, &GetObject());
            effect.name = Format("{0}_{1}", sample->name, i);
            effect.SetActive(false);
            campEffectDic[camp].push_back(&effect);
        }
    }
}

void WorldWarTilePreview::OnEnable() {
    CameraView::OnEnable();
    // Without a grid the camera stays as it was.
    if (auto* grid = Grid::Instance()) camera = grid->previewCamera;
}

}  // namespace game
