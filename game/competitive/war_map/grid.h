// Builds and holds the hexagon map of the world war, and looks up its tiles.
#pragma once
#include "game/competitive/war_map/world_war_tile.h"
#include "runtime/content/template.h"
#include "runtime/ui/camera_view.h"

namespace game {

class Grid : public Component {
    COMPONENT(Grid, Component)
    FIELDS(mapShape, mapWidth, mapHeight, hexOrientation, hexRadius, addColliders, drawOutlines, lineMaterial, OriginPos,
           cameraTarget, previewCamera, selectEffect, marshalSelect, guildLeader01_Select, guildLeader02_Select,
           guildLeader03_Select, guildLeader04_Select, guildLeader05_Select)

public:
    static constexpr const char* WorldWarDataID = "worldwar_01";
    using Layout = Shared<const Record<WorldWarData>>;
    using TileList = std::vector<Tile*>;

    // The templates of one label, by name.
    struct WorldWarTilePrefabGroup {
        WorldWarTilePrefabGroup(std::string label, Shared<AssetListRequest<Template>> request);
        const Object* GetTilePrefab(std::string_view name) const;  // may be null

        std::string label;
        Shared<AssetListRequest<Template>> request;
        OrderedMap<std::string, Shared<Template>> tilePreabs;  // i.e. prefabs

        // Unused interface (docs/architecture.md)
        bool ContainsData(std::string_view name) const { return tilePreabs.Contains(name); }
        void Release();
    };

    static Grid* Instance() { return inst.get(); }           // null outside the world war scene
    static const Object* CheckModel(std::string_view name);  // a tile template, or null

    // Loads the templates, the layout and the boss models, and builds the map. The layout is null if it is missing.
    Routine StartAssetLoad(Action<Layout> call);
    Routine RefreshGoCache(std::string label, Action<float> onProgress, Action<> onComplete);
    void GenerateGrid();
    void ClearGrid();
    const MeshPtr& GetMesh();

    // TileAt returns null outside the map. The other queries need a center on the map.
    Tile* TileAt(CubeIndex index) const;
    Tile* TileAt(int x, int y, int z) const { return TileAt({x, y, z}); }
    Tile* TileAt(int x, int z) const { return TileAt({x, z}); }
    TileList Neighbours(const Tile& tile) const;
    TileList Neighbours(CubeIndex index) const { return Neighbours(*tilesDic.At(index.ToString())); }
    TileList Neighbours(int x, int y, int z) const { return Neighbours({x, y, z}); }
    TileList Neighbours(int x, int z) const { return Neighbours({x, z}); }
    std::vector<WorldWarTile*> NeighboursWorldWarTile(const Tile& tile) const;
    TileList TilesInRange(const Tile& center, int range) const;
    TileList TilesInRange(CubeIndex index, int range) const { return TilesInRange(*tilesDic.At(index.ToString()), range); }
    TileList TilesInRange(int x, int y, int z, int range) const { return TilesInRange({x, y, z}, range); }
    TileList TilesInRange(int x, int z, int range) const { return TilesInRange({x, z}, range); }
    static int Distance(CubeIndex a, CubeIndex b);
    static int Distance(const Tile& a, const Tile& b) { return Distance(a.index, b.index); }
    bool IsInvadeAble(const WorldWarTile& targetTile, EWorldWar_Camp campType) const;  // owns the tile or a neighbor
    std::vector<Shared<const BattleUnitData>> BossUnits() const;

    // Gives each boss tile to its owner. Missing entries are added to the detail.
    void UpdateData(DGetWarDetail& detail);

    void ShowCampOccupyEffect(EWorldWar_BlockAreaType areaType);
    void ShowGridSelect(Transform& t, bool isRemainCenter);
    void ShowModelPreview(const WorldWarTile& tile);  // see WorldWarTilePreview

    MapShape mapShape = MapShape::Rectangle;
    int mapWidth = 0, mapHeight = 0;
    HexOrientation hexOrientation = HexOrientation::Flat;
    float hexRadius = 1;
    bool addColliders = true, drawOutlines = false;
    MaterialPtr lineMaterial;
    Vector3 OriginPos;
    Ref<Object> cameraTarget;  // the parent of the tile preview
    Ref<Camera> previewCamera;

    Layout CurWorldWarData;
    int HexGridSum = 0;                                   // the number of tiles
    OrderedMap<std::string, Ref<Tile>> tilesDic;          // by the text of the cube index
    OrderedMap<int, Ref<WorldWarTile>> worldwarTileList;  // by tile number

protected:
    void Awake() override;

private:
    static constexpr CubeIndex directions[] = {{1, -1, 0}, {1, 0, -1}, {0, 1, -1}, {-1, 1, 0}, {-1, 0, 1}, {0, -1, 1}};

    void GenerateRectangle();
    void GenerateHexagon();
    void GenerateParallelogram();
    void GenerateTriangle();
    void AddTile(const char* name, int a, int b, Vector3 origin = {}, Vector3 gridCoord = {});
    void ApplyLayout(WorldWarTile& warTile, Tile& tile, Vector3 gridCoord);

    static inline Ref<Grid> inst;
    Ref<Object> modelPreview;
    Ref<Object> selectEffect, marshalSelect;
    Ref<Object> guildLeader01_Select, guildLeader02_Select, guildLeader03_Select, guildLeader04_Select, guildLeader05_Select;
    OrderedMap<int, Ref<Object>> flagDic;  // by EWorldWar_TagType
    OrderedMap<EWorldWar_Camp, std::vector<Ref<Object>>> campEffectDic;
    OrderedMap<int, Ref<WorldWarTile>> worldwarTileQuestIdDic;
    OrderedMap<int, BossRankData> bossMap;
    MeshPtr hexMesh;
    Shared<WorldWarTilePrefabGroup> TilePrefabCaches;
    std::vector<std::string> tilesHexGridData;

public:
    // Unused interface (docs/architecture.md)
    void OutputHexCoordData() const;  // a development aid
    OrderedMap<std::string, Tile*> NeighbourDic(const Tile& tile) const;
    void GetRemainEntrances() const;  // stores the tiles of the remains in the war cache
    void ShowFlag(Transform& t, int flagNum, bool isShow);
    void GenerateCampEffect();
};

// Shows the tile of the last Grid::ShowModelPreview on a canvas:  <node size="400"><WorldWarTilePreview/></node>
class WorldWarTilePreview : public CameraView {
    COMPONENT(WorldWarTilePreview, CameraView)
    FIELDS()

protected:
    void OnEnable() override;
};

}  // namespace game
