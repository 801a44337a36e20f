// Registers the world war's tile templates, and generates the sea around the map and the images that show parts of it.
#include <set>
#include "game/competitive/war_map/grid.h"
#include "placeholders/models/template_root.h"
#include "placeholders/scenery/buildings.h"
#include "placeholders/scenery/nature.h"
#include "placeholders/scenery/scenery_sprite.h"
#include "placeholders/scenery/terrain.h"
#include "placeholders/sprites/painted.h"
#include "placeholders/war/war_tiles.h"
#include "runtime/content/placeholder_labels.h"
#include "runtime/draw/stage/mesh_renderer.h"
#include "runtime/physics/collider.h"

namespace rt::models {
namespace {

// The sphere on the root is what a tap hits. On a tall tile it covers the boss.
Shared<Content> MakeWarTile(const std::string& address, const Type*) {
    auto mesh = MakeShared<Mesh>();
    bool isTall = AddWarTile(MeshBuilder(*mesh).At(Scale(warMapScale)), address);
    auto root = MakeTemplateRoot(address);
    if (!mesh->vertices.empty()) root->AddComponent<MeshRenderer>().mesh = mesh;
    auto& sphere = root->AddComponent<SphereCollider>();
    sphere.center = up * (isTall ? 0.35f : -0.3f);
    sphere.radius = isTall ? 0.78f : 0.66f;
    return MakeShared<Template>(std::move(root));
}

// The templates that the game requests by name, and those of the map's layout.
std::vector<std::string> WarTileNames() {
    std::set<std::string> names{"remains"};
    for (int camp = 0; camp <= 4; ++camp) {
        if (camp > 0) names.insert(Format("ct{0}01", camp));
        for (int resource = 1; resource <= 3; ++resource) names.insert(Format("ww20{0}_0{1}", resource, camp));
    }
    if (auto layout = GetBuiltIn<Record<game::WorldWarData>>(game::Grid::WorldWarDataID))
        for (auto& keys : {layout->value.GetTileGroundPrefabKeys(), layout->value.GetTileBuildingPrefabKeys()})
            names.insert(keys.begin(), keys.end());
    names.erase("");
    return {names.begin(), names.end()};
}

// A sandbank under the hexagons, and islets in the sea around it. It is built at full size.
Shared<Content> MakeWarSea(const std::string&, const Type*) {
    static constexpr Vector3 islets[] = {{-66, 0, 34}, {68, 0, 40}, {-62, 0, -40}, {65, 0, -34},
                                         {-30, 0, 68}, {26, 0, 72}, {-84, 0, 66}};
    constexpr float waterLevel = -1.75f;
    auto offshore = [](Vector3 p) { return std::cbrt(std::pow(std::abs(p.x) / 52, 3.f) + std::pow(std::abs(p.z) / 48.5f, 3.f)); };
    auto height = [&](Vector3 p) {
        float ground = Lerp(-1.4f, -5.5f, SmoothStep(0.98f, 1.3f, offshore(p) + (Noise(p, 9) - 0.5f) * 0.07f));
        for (auto islet : islets)
            ground = std::max(ground, Lerp(1.f, -5.5f, SmoothStep(0, 15, Distance(p, islet) + Noise(p, 6) * 4 - 2)));
        return ground;
    };
    Terrain terrain{BiomeOfStyle(1), height, waterLevel};
    auto mesh = MakeShared<Mesh>();
    MeshBuilder builder(*mesh);
    terrain.AddSurface(builder, 1.9f, 50);
    terrain.AddVegetation(builder, {-95, -50, 190, 130}, 2.4f, 0.7f, [&](Vector3 p) { return offshore(p) > 1.15f; });
    for (auto at : {Vector3(-59, 0, -8), {-61, 0, 12}, {-24, 0, -55}, {60, 0, 10}, {61, 0, -12}, {18, 0, -56}, {4, 0, 58}})
        AddBoat(builder.At(Stand(at + up * (waterLevel - 0.1f), at.z * 2, 1.2f)), at.x < 0 ? palette::blue : palette::red);
    return mesh;
}

// A flat, white outline of a tile, to be tinted by its material.
Shared<Content> MakeWarRing(const std::string&, const Type*) {
    auto mesh = MakeShared<Mesh>();
    MeshBuilder(*mesh).At(Scale(warTileRadius * warMapScale)).Glow(palette::white).Facets().Lathe({{1, 0}, {0.91f, 0}}, 6);
    return mesh;
}

// The plate behind the player's camp: "_a" is Lancelot's, "_b" is Lion's.
Shared<Content> MakeCampPlate(const std::string& address, const Type*) {
    return sprites::Painted({420, 108}, [&tone = sprites::QualityTone(address.back() == 'b' ? 6 : 2)](const sprites::Brush& b) {
        b.Box(b.area, 22, Lerp(tone.main, tone.dark, 0.35f), tone.dark, 3, sprites::QualityTone(5).light);
    });
}

// The two castles, with the shrine between them.
void AddSeasonTiles(const MeshBuilder& builder) {
    static constexpr const char* rows[][7] = {
        {"ww_town_blue", "ww_castle_blue", "ww_farm_meadow_0", "remains", "ww_farm_autumn_0", "ww_castle_red", "ww_town_red"},
        {"ww_forest_meadow_1", "ww_mountain_meadow_0", "ww_forest_meadow_3", "ww_mountain_snow_1", "ww_forest_autumn_1",
         "ww_mountain_autumn_0", "ww_forest_autumn_0"},
        {"ww_plain_meadow_2", "ww_plain_meadow_0", "ww_plain_meadow_1", "ww_plain_meadow_0", "ww_plain_autumn_1",
         "ww_plain_autumn_0", "ww_plain_autumn_2"}};
    constexpr float depths[] = {0, 1, -1};
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 7; ++column) {
            Vector3 at(1.5f * float(column - 3), 0, 1.732f * (depths[row] + (column % 2 ? 0 : -0.5f)));
            AddWarTile(builder.At(at * warTileRadius), rows[row][column]);
        }
}

Shared<Content> MakeSeasonBanner(const std::string&, const Type*) {
    return MakeShared<ScenerySprite>(ScenerySprite::Shot{{380, 136}, 2, {0, 10, -38}, {0, 3.2f, 0}, 17, Color::Hex(0x8CC4F0)},
                                     AddSeasonTiles);
}

// The tiles of the map around one of them.
void AddTilesAround(const MeshBuilder& builder, const game::WorldWarData& map, int center) {
    constexpr float visibleRange = 9 * warTileRadius;
    auto positionOf = [&](int tile) {
        int column = tile / map.mapHeight, row = tile % map.mapHeight;
        return Vector3(1.5f * float(column), 0, 1.732f * (float(row) + float(column % 2) / 2)) * warTileRadius;
    };
    for (int tile = 0; tile < map.CountCompleteTiles(); ++tile) {
        Vector3 at = positionOf(tile) - positionOf(center);
        if (Distance(at, {}) > visibleRange) continue;
        auto n = std::size_t(tile);
        auto& building = map.tileBuildingPrefabIndices[n];
        auto name = building.empty() ? map.tileGroundPrefabIndices[n] : building;
        if (tile == map.RemainsCenter()) name = "remains";
        AddWarTile(builder.At(Stand(at, map.yRotate[n])), name);
    }
}

// The camp missions' pictures: "bn_dailycamp2_s1" shows the castle of camp 2, all others the shrine.
Shared<Content> MakeMissionPicture(const std::string& address, const Type*) {
    constexpr Color sea = Color::Hex(0x3C96C8);
    auto layout = GetBuiltIn<Record<game::WorldWarData>>(game::Grid::WorldWarDataID);
    if (!layout) return nullptr;
    auto& castles = layout->value.campCastleTileNumbers;
    auto camp = std::size_t(sprites::NumberIn(address, 1) - 1);
    int center = camp < castles.size() ? castles[camp] : layout->value.RemainsCenter();
    return MakeShared<ScenerySprite>(
        ScenerySprite::Shot{{1180, 664}, 1, {0, 27, -34}, {0, 2, 0}, 27, sea},
        [layout, center](const MeshBuilder& builder) { AddTilesAround(builder, layout->value, center); });
}

[[maybe_unused]] const bool warMapAdded[] = {
    AddPlaceholders(Template::rtContent, "ww_*", MakeWarTile),
    AddPlaceholders(Template::rtContent, "ww20*", MakeWarTile),
    AddPlaceholders(Template::rtContent, "ct*01", MakeWarTile),
    AddPlaceholders(Template::rtContent, "remains", MakeWarTile),
    AddPlaceholderLabel(Template::rtContent, "worldwartile", WarTileNames),
    AddPlaceholders(Mesh::rtContent, "war_sea", MakeWarSea),
    AddPlaceholders(Mesh::rtContent, "war_ring", MakeWarRing),
    AddPlaceholders(Sprite::rtContent, "bg_campmain_player_02_*", MakeCampPlate),
    AddPlaceholders(Sprite::rtContent, "bn_dailycamp*_s1", MakeMissionPicture),
    AddPlaceholders(Sprite::rtContent, "bn_weekcamp_s1", MakeMissionPicture),
    AddPlaceholders(Sprite::rtContent, "camp_lobby_banner_*", MakeSeasonBanner),
};

}  // namespace
}  // namespace rt::models
