/*
 * Builds two kinds of mesh for a battle: one hexagonal tile, and the wide landscape that surrounds
 * the whole set of tiles. A shared list of tile centers shapes the landscape, because the distance
 * to the nearest tile decides where the ground stays flat, where hills and mountains rise, and
 * where plants may grow. Camps and landmarks go in first and record their spots, then trees and
 * undergrowth avoid those spots. Scattered details take their variation from Chance, seeded with
 * loop indices and the tile kind.
 */
#include "placeholders/scenery/battle_field.h"

#include "placeholders/scenery/buildings.h"
#include "placeholders/scenery/nature.h"
#include "placeholders/scenery/terrain.h"

namespace rt::models {
namespace {

// Treats a tile as a circle of battleTileRadius, so the result is negative inside that circle and
// 0 on its edge. The height of the point is ignored. Squared lengths are compared in the loop,
// which leaves a single square root for the end.
float DistanceFromTiles(Vector3 point) {
    float least = 1e9f;
    for (Vector3 center : BattleTileCenters()) least = std::min(least, (Vector3(point.x, 0, point.z) - center).SquaredLength());
    return std::sqrt(least) - battleTileRadius;
}

// A river passes under the tiles from a lake behind them. Hills rise into mountains, which low cameras see.
float FieldHeight(Vector3 p) {
    // Both river and lake are distances to water: river from a center line that winds 5 units to
    // either side of x = 2, lake from the rim of a circle of radius 4.
    float away = DistanceFromTiles(p), river = std::abs(p.x - 2 - 5 * Sin(p.z * 7 - 60)), lake = Distance(p, {-2, 0, 20}) - 4;
    // Within 3 units of the tiles both SmoothStep factors are 0, so dry land is flat at -0.45.
    // Hills fade in from 3 to 16, mountains from 32 to 75.
    float land = -0.45f + SmoothStep(3, 16, away) * Noise(p, 9) * 2.6f + SmoothStep(32, 75, away) * Ridges(p * 0.55f) * 17;
    // The first SmoothStep has its edges reversed, so it is 1 up to 1.4 units from the water line
    // and 0 from 4.6. With river = 1 and away = 20 the result is the full bed depth of -2.9. The
    // second factor ends the river between 25 and 45 units from the tiles.
    return Lerp(land, -2.9f, SmoothStep(4.6f, 1.4f, std::min(river, lake)) * SmoothStep(45, 25, away));
}

// The default covers Plain and SummonPoint, which show the biome's ground color unchanged.
Rgb TileColor(const Biome& biome, TileKind kind) {
    switch (kind) {
        case TileKind::Path: return biome.path;
        case TileKind::Paved: return Lerp(Hex(0xB9B2AE), biome.rock, 0.3f);
        case TileKind::Light: return Lerp(biome.ground, biome.lightGround, 0.5f);
        case TileKind::Dark: return Lerp(biome.ground, biome.darkGround, 0.4f);
        default: return biome.ground;
    }
}

void AddPaving(const MeshBuilder& tile, Rgb color) {
    for (int i = 0; i < 19; ++i) {
        // One stone in the middle, six around it, then twelve at every 30 degrees. The even ones
        // of the outer twelve lie at 2.3, twice the inner ring's 1.15, and the odd ones are drawn
        // in to 2.05, so the outline is a hexagon and not a circle.
        Vector3 at = i == 0 ? Vector3() : i < 7 ? Around(float(i) * 60, 1.15f) : Around(float(i) * 30, i % 2 ? 2.05f : 2.3f);
        AddPatch(tile.At(at + up * 0.02f), 0.56f, color * (1.08f + 0.12f * Chance(i)), i * 7, 6);
    }
}

// A flat stone dais with a glowing inlay, low enough for ground marks to show on it.
void AddSummonCircle(const MeshBuilder& tile, const Biome& biome) {
    Rgb slab = Lerp(Hex(0x7488B4), biome.ground, 0.15f), light = Hex(0xB8F0FF);
    tile.Paint(slab * 0.8f, slab).Facets().Lathe({{2.2f, 0}, {2.05f, 0.025f}, {0, 0.025f}}, 12);
    // The inlay lies 0.01 above the top of the slab at 0.025, because surfaces at equal height
    // would flicker.
    auto inlay = tile.Glow(light, 0.7f).Facets().At(up * 0.035f);
    inlay.Lathe({{1.85f, 0}, {1.7f, 0}}, 24);
    inlay.Lathe({{0.75f, 0}, {0.62f, 0}}, 6);
    for (float angle = 0; angle < 359; angle += 60)
        inlay.At(Yaw(angle)).Fan({{0, 0, 1.2f}, {0, 0, 0.85f}, {0.2f, 0, 1.2f}, {0, 0, 1.55f}, {-0.2f, 0, 1.2f}}, up);
}

void AddGroundCover(const MeshBuilder& tile, const Biome& biome, TileKind kind) {
    Rgb color = TileColor(biome, kind);
    for (int i = 0; i < 10; ++i) {
        // A kind has its own block of 40 seeds and i stays below 10, so two kinds never share a
        // seed. Tiles of the same kind and biome come out alike.
        int seed = int(kind) * 40 + i;
        // Steps of 137.5 degrees, the golden angle, spread the items around the tile without
        // visible spokes.
        Vector3 at = Around(float(i) * 137.5f + Chance(seed, 1) * 40, 0.7f + 1.8f * Chance(seed, 2));
        // The first three items are color patches at heights 0.01, 0.016 and 0.022, so that
        // overlapping ones do not fight for the same depth. The rest are pebbles on a path;
        // elsewhere they are tufts, thinned to odd i where the flora is not leafy.
        if (i < 3)
            AddPatch(tile.At(at * 0.8f + up * (0.01f + float(i) * 0.006f)), 0.45f + 0.45f * Chance(seed),
                     color * (i ? 0.95f : 1.08f), seed);
        else if (kind == TileKind::Path) AddRock(tile.At(Stand(at, float(seed * 40), 0.16f)), biome);
        else if (biome.flora == Flora::Leafy || i % 2) AddTuft(tile.At(at), biome, color, seed);
    }
}

// Lives for one Build call. The biome is held by reference and must outlive the object, and sites
// grows as things are placed.
class Landscape {
public:
    Landscape(Mesh& mesh, const Biome& biome) : builder(mesh), biome(biome), terrain{biome, FieldHeight} {}

    // AddCamp and AddLandmarks must run before the two planting steps, since IsTaken knows only
    // the sites recorded so far.
    void Build() {
        AddCamp(-1, palette::blue);
        AddCamp(1, palette::red);
        AddLandmarks();
        // Trees in front of the field keep a larger distance, so that they hide nothing.
        terrain.AddVegetation(builder, {-60, -32, 120, 88}, 3.1f, 1.3f,
                              [&](Vector3 p) { return DistanceFromTiles(p) > (p.z < -6 ? 4 : 1.4f) && !IsTaken(p); });
        AddUndergrowth();
        terrain.AddSurface(builder, 1.5f, 30);  // last, so that the depth test rejects what the trees hide
        if (biome.flora != Flora::Burnt) AddCloudRing(builder, 29, 14);
    }

private:
    // Reserves the spot, so that nothing grows on it or right in front of it.
    MeshBuilder Site(float x, float z, float yaw, float size) {
        sites.push_back(terrain.Ground({x, 0, z}));
        return builder.At(Stand(sites.back(), yaw, size));
    }
    bool IsTaken(Vector3 p) const {
        // The circle is shifted 0.8 towards -z, so on level ground it keeps 4 units free in front
        // of a site but only 2.4 behind it.
        return std::ranges::any_of(sites, [&](Vector3 site) { return Distance(p, site - Vector3(0, 0, 0.8f)) < 3.2f; });
    }

    // The side is -1 or 1 and mirrors both x and yaw: the first tent stands at x = -19 turned by
    // -20, or at x = 19 turned by 20.
    void AddCamp(float side, Rgb color) {
        AddTent(Site(side * 19, 11.8f, side * 20, 1.35f), color);
        AddTent(Site(side * 15.2f, 14.8f, side * 10, 1.2f), color);
        AddTent(Site(side * 22.2f, 6.4f, side * 35, 1.35f), color);
        AddSupplies(Site(side * 20.6f, 2.2f, side * 60, 1.1f));
        AddCampfire(Site(side * 21.5f, -2.6f, 0, 1.1f));
        for (float z : {-9.6f, 9.6f}) AddFlag(Site(side * 17.2f, z, 0, 1.5f), color, 2.6f);
        // Fences go straight to the builder and reserve nothing, so plants may grow beside them.
        AddFence(builder, terrain.Ground({side * 24, 0, -6}), terrain.Ground({side * 20, 0, -8.2f}));
        AddFence(builder, terrain.Ground({side * 16, 0, -10.4f}), terrain.Ground({side * 13, 0, -12.4f}));
    }

    void AddLandmarks() {
        if (biome.flora != Flora::Leafy) {
            AddColumns(Site(-11.5f, 20, -15, 1.2f));
            AddRuin(Site(12.5f, 21, 0, 1.1f), biome.rock, 1.8f);
            return;
        }
        AddWindmill(Site(-12, 20.5f, -15, 1.45f), palette::tile);
        AddHouse(Site(11.5f, 19.5f, 20, 1.35f), palette::tile);
        AddHouse(Site(15, 22, -10, 1.2f), palette::tile);
        // The boat takes its height from the water level, because Ground would put it on the lake
        // bed.
        AddBoat(builder.At(Stand({-3, terrain.waterLevel - 0.1f, 20}, 20, 0.8f)), palette::blue);
    }

    void AddUndergrowth() {
        for (int i = 0; i < 600; ++i) {
            // Candidates cover x from -32 to 32 and z from -20 to 26; those in the river bed or
            // inside a tile's circle are dropped below.
            Vector3 p = terrain.Ground({Chance(i, 1) * 64 - 32, 0, Chance(i, 2) * 46 - 20});
            float away = DistanceFromTiles(p);
            if (p.y < -0.8f || away <= 0) continue;
            // Odd candidates close to the tiles become bushes, or rocks when i is also divisible
            // by 3: 7 gives a bush, 9 a rock. A reserved spot falls through to the tufts, which
            // are low enough to grow there.
            if (away < 1.6f && i % 2 && !IsTaken(p))
                (i % 3 ? AddBush : AddRock)(builder.At(Stand(p, float(i), 0.7f + Chance(i) / 2)), biome);
            else if (biome.flora == Flora::Leafy || i % 3 == 0) AddTuft(builder.At(p), biome, biome.GroundAt(p), i);
        }
    }

    const MeshBuilder builder;
    const Biome& biome;
    const Terrain terrain;
    std::vector<Vector3> sites;
};

}  // namespace

// The list is built on the first call and kept in a static, so the returned span stays valid.
std::span<const Vector3> BattleTileCenters() {
    static const auto centers = [] {
        std::vector<Vector3> all;
        // Columns of flat-topped hexagons are 1.5 radii apart and rows sqrt(3) radii. Centering a
        // column by its own count shifts neighbors by half a row, which makes them interlock. The
        // first tile lands at x = -15.075 and z = 5.80, and z falls as the number rises within a
        // column.
        for (float column = -3; int count : {3, 4, 5, 4, 5, 4, 3}) {
            for (int row = 0; row < count; ++row)
                all.push_back(Vector3(column * 1.5f, 0, (float(count - 1) / 2 - float(row)) * std::numbers::sqrt3_v<float>) *
                              battleTileRadius);
            ++column;
        }
        return all;
    }();
    return centers;
}

MeshPtr MakeBattleTile(const Biome& biome, TileKind kind) {
    auto mesh = MakeShared<Mesh>();
    MeshBuilder tile(*mesh);
    AddHexagon(tile, battleTileRadius, TileColor(biome, kind), biome.soil);
    if (kind == TileKind::Paved) AddPaving(tile, TileColor(biome, kind));
    else if (kind == TileKind::SummonPoint) AddSummonCircle(tile, biome);
    else AddGroundCover(tile, biome, kind);
    return mesh;
}

MeshPtr MakeBattleLandscape(const Biome& biome) {
    auto mesh = MakeShared<Mesh>();
    Landscape(*mesh, biome).Build();
    return mesh;
}

}  // namespace rt::models
