// The land of the world map and of the chapter maps, and the models placed on it. The sites and stations here match those
// in content/scenes/world_map_scene.xml and content/maps/scenery/chapter_map.xml.
#include "placeholders/scenery/buildings.h"
#include "placeholders/scenery/nature.h"
#include "placeholders/scenery/terrain.h"
#include "placeholders/words.h"
#include "runtime/base/static_reset.h"

#include <deque>

namespace rt::models {
namespace {

constexpr float roadHeight = 0.6f, mapWaterLevel = -0.5f;

// A winding road through a list of stops.
class Road {
public:
    // Samples each leg about every 0.7 units and shifts the points sideways by one full sine wave,
    // so a leg still starts at its stop. The wave is 0.13 of the leg's length and changes sides
    // from leg to leg: a leg of 14 units gets 20 points and swings up to 1.82. Fewer than two
    // stops give an empty road.
    explicit Road(std::span<const Vector3> stops) {
        for (std::size_t i = 0; i + 1 < stops.size(); ++i) {
            Vector3 from = stops[i], to = stops[i + 1], bend = Cross(to - from, up) * (i % 2 ? 0.13f : -0.13f);
            int steps = int(Distance(from, to) / 0.7f);
            for (int step = 0; step < steps; ++step) {
                float t = float(step) / float(steps);
                points.push_back(Lerp(from, to, t) + bend * Sin(t * 360));
            }
        }
    }

    // Looks at every second point, which is close enough at their spacing and halves the work in
    // the height functions. Heights are ignored, as the road's points lie at height 0. The root is
    // taken once at the end; an empty road counts as very far away.
    float DistanceTo(Vector3 p) const {
        float least = 1e9f;
        for (std::size_t i = 0; i < points.size(); i += 2)
            least = std::min(least, (Vector3(p.x, 0, p.z) - points[i]).SquaredLength());
        return std::sqrt(least);
    }

    // Paves it, with a bridge wherever the ground is low.
    void Add(const MeshBuilder& builder, const Terrain& terrain) const {
        // The raised start of a bridge, held while the road runs over low ground. The bridge is
        // built at the first point that is high again.
        std::optional<Vector3> bank;
        for (int i = 0; auto point : points) {
            Vector3 ground = terrain.Ground(point);
            // Ground below 0.35 counts as low, which is well before it reaches the water at -0.5.
            bool low = ground.y < roadHeight - 0.25f;
            if (low && !bank) bank = point + up * roadHeight;
            // The exchange empties the bank, so the next dip starts a bridge of its own.
            if (!low && bank) AddBridge(builder, *std::exchange(bank, {}), ground);
            // The patches lie slightly above the ground, because the surface mesh only
            // approximates Ground between its vertices and could cover them.
            if (!low) AddPatch(builder.At(ground + up * 0.12f), 0.85f, terrain.biome.path, i++);
        }
    }

private:
    std::vector<Vector3> points;
};

// Measures on the ground plane, so callers may pass points that already have a height. The sites
// need height 0. Without sites the result is huge, which counts as free.
float DistanceToNearest(std::span<const Vector3> sites, Vector3 p) {
    float least = 1e9f;
    for (auto site : sites) least = std::min(least, Distance({p.x, 0, p.z}, site));
    return least;
}

// The last two lands stay in memory, because the player returns to them after each battle.
std::deque<Shared<Mesh>> latestLands;
const StaticReset resetLatestLands(Lifetime::Run, [] { latestLands.clear(); });

// Adds the land as the newest and drops the oldest beyond two: after lands A, B and C, B and C
// remain.
Shared<Mesh> Keep(const Shared<Mesh>& land) {
    latestLands.push_back(land);
    if (latestLands.size() > 2) latestLands.pop_front();
    return land;
}

// A coast in front, a river between the second and third station, and mountains behind. The seed varies all three.
Shared<Content> MakeChapterLand(const std::string& address, const Type*) {
    static constexpr Vector3 stations[] = {{-19, 0, -7}, {-10, 0, 2}, {3, 0, -7}, {14, 0, -2}, {22, 0, 10}};
    auto& biome = BiomeOf(address);
    int seed = int(HashOf(address) % 1000);
    // Moves the place where the noise is sampled, so each seed gets other hills while the stations
    // stay where they are.
    Vector3 shift(Chance(seed) * 60, 0, Chance(seed, 1) * 60);
    Road road(stations);

    auto height = [&](Vector3 p) {
        // How far the ground may leave the road's level: not at all within 1.5 of the road or 5.5
        // of a station, and fully from 7 and 11 units on.
        float wild = SmoothStep(1.5f, 7, std::min(road.DistanceTo(p), DistanceToNearest(stations, p) - 4));
        // Grows with the distance from the sea. At x = 0, leaving out the noise, the sea bed ends
        // at z = -28 and full land begins at z = -17; from x = 36 on, the shore lies 11 units
        // further back.
        float coast = p.z + 21 - SmoothStep(6, 36, p.x) * 11 - SmoothStep(-26, -50, p.x) * 22 + (Noise(p + shift, 8) - 0.5f) * 7;
        // The mountains rise from z = 13 to 34, up to 9 units later on the right, and fade out
        // again between z = 55 and 95.
        float mountains = SmoothStep(13, 34, p.z - SmoothStep(0, 20, p.x) * 9) * SmoothStep(95, 55, p.z) * Ridges(p + shift) *
                          (4 + 9 * Noise(p + shift, 11));
        // Distance from a winding line near x = -3.5. The second term adds 4 towards z = 19, which
        // is more than the water's reach of 2.6, so the river ends there.
        float river = std::abs(p.x + 3.5f - 1.6f * Sin(p.z * 13 + shift.x * 6)) + SmoothStep(10, 19, p.z) * 4;
        // Joins the river with a lake around (-2, 11), at full depth within 3.1 units of its
        // centre and dry from 5.2 on.
        float water = SmoothStep(2.6f, 0.5f, std::min(river, Distance(p, {-2, 0, 11}) - 2.6f));
        // The water is cut after the road was levelled, so the river also goes through the road,
        // and Road::Add finds low ground there to bridge. Its bed at -1.9 is 1.4 below the water
        // level.
        float land = Lerp(roadHeight + wild * (Noise(p + shift, 10) * 1.6f + mountains), -1.9f, water);
        return Lerp(-4.f, land, SmoothStep(-7, 4, coast));
    };
    Terrain terrain{biome, height, mapWaterLevel};
    auto mesh = MakeShared<Mesh>();
    MeshBuilder builder(*mesh);
    road.Add(builder, terrain);

    std::vector<Vector3> buildings;
    // Stands a building on the ground and records its place. Buildings have to be placed before
    // AddVegetation, which keeps plants 2.6 units away from the recorded places.
    auto site = [&](float x, float z, float yaw, float size) {
        return builder.At(Stand(terrain.Ground(buildings.emplace_back(x, 0, z)), yaw, size));
    };
    if (biome.flora == Flora::Leafy) AddWindmill(site(-20, 5, -20, 1.3f), palette::tile);
    else AddColumns(site(-20, 5, -20, 1.2f));
    AddHouse(site(-26, -1, 25, 1), palette::tile);
    AddHouse(site(-11, -10, -15, 0.9f), palette::tile);
    AddRuin(site(6, 7, 0, 0.9f), biome.rock, 1.6f);
    // Water that glows strongly carries no boat.
    if (biome.waterGlow < 0.9f) AddBoat(builder.At(Stand({21, mapWaterLevel - 0.1f, -19}, 20, 1.1f)), palette::red);

    // Besides the circle of 6.5 around a station, the shifted test keeps a circle of 5 free whose
    // centre is 3 units in front of it. It reaches 8 units forward, so trees do not hide the
    // station.
    terrain.AddVegetation(builder, {-54, -22, 108, 56}, 1.9f, 0.72f, [&](Vector3 p) {
        return DistanceToNearest(stations, p) > 6.5f && DistanceToNearest(stations, p + Vector3(0, 0, 3)) > 5 &&
               road.DistanceTo(p) > 2.2f && DistanceToNearest(buildings, p) > 2.6f;
    });
    terrain.AddSurface(builder, 1.3f, 40);
    // Nine clouds in a row behind the land, from x = -76 to 76; a burnt biome gets none.
    for (int i = 0; i < 9 && biome.flora != Flora::Burnt; ++i)
        AddCloud(builder.At(Stand({float(i - 4) * 19, 13 + 5 * Chance(i, seed), 62}, 0, 1.5f + Chance(i))), i);
    return Keep(mesh);
}

Shared<Content> MakeWorldLand(const std::string&, const Type*) {
    // The nine chapters, then the two events.
    static constexpr Vector3 sites[] = {{-44, 0, -14}, {-25, 0, -2}, {-8, 0, -18}, {12, 0, -8},  {31, 0, -18}, {46, 0, 0},
                                        {26, 0, 14},   {2, 0, 16},   {-22, 0, 24}, {-50, 0, 12}, {-28, 0, -42}};
    // The events have no road, but they are still among the sites that level the ground.
    Road road(std::span(sites).first(9));
    auto height = [&](Vector3 p) {
        float toSite = DistanceToNearest(sites, p), away = std::min(toSite - 6, road.DistanceTo(p));
        // Is 1 in the middle of the land and 0 on an ellipse with radii 72 and 46 around z = 12;
        // the noise frays this edge by up to 0.15.
        float inland = 1 - Vector3(p.x / 72, 0, (p.z - 12) / 46).Length() + (Noise(p, 13) - 0.5f) * 0.3f;
        // The low hills range from -2.4 to 2.6, so some hollows fall below the water and become
        // lakes. The high ridges start 7 units away from roads and sites.
        float hills = SmoothStep(2, 9, away) * (Noise(p, 10) * 5 - 2.4f) + SmoothStep(7, 20, away) * Ridges(p) * 9;
        // Takes the larger of two reasons to be land, so a site beyond the edge gets an island.
        // The last one, at (-28, -42), has an inland value of about -0.24 before noise, yet it
        // stands on firm ground.
        return Lerp(-4.f, roadHeight + hills, std::max(SmoothStep(-0.1f, 0.12f, inland), SmoothStep(9, 2, away)));
    };
    Terrain terrain{BiomeOfStyle(1), height, mapWaterLevel};
    auto mesh = MakeShared<Mesh>();
    MeshBuilder builder(*mesh);
    road.Add(builder, terrain);
    // Each boat's x also serves as its angle, so the three point in different directions.
    for (auto at : {Vector3(-54, 0, -32), {-8, 0, -40}, {48, 0, -34}})
        AddBoat(builder.At(Stand(at + up * (mapWaterLevel - 0.1f), at.x, 1.2f)), palette::blue);
    terrain.AddVegetation(builder, {-72, -52, 144, 100}, 2.5f, 0.85f,
                          [&](Vector3 p) { return DistanceToNearest(sites, p) > 8 && road.DistanceTo(p) > 2.2f; });
    terrain.AddSurface(builder, 2, 42);
    return Keep(mesh);
}

// The plateau of a stage on the world map; its top is at the origin.
Shared<Content> MakeStageLand(const std::string& address, const Type*) {
    auto& biome = BiomeOf(address);
    auto mesh = MakeShared<Mesh>();
    // With radius 7 the plateau reaches down to -5.25, since AddHexagon scales its heights too.
    AddHexagon(MeshBuilder(*mesh), 7, biome.lightGround, biome.soil);
    return mesh;
}

Shared<Content> MakeStageTrees(const std::string& address, const Type*) {
    auto& biome = BiomeOf(address);
    auto mesh = MakeShared<Mesh>();
    for (int i = 0; i < 14; ++i) {
        // Steps of 26 degrees put the last of the 14 at 338, which nearly closes the circle. At
        // 5.1 units they stay on the plateau of MakeStageLand.
        auto at = MeshBuilder(*mesh).At(Stand(Around(float(i) * 26, 5.1f), float(i * 50), 0.6f + 0.25f * Chance(i)));
        // The eight trees take 0 to 182 degrees, and low bushes and rocks the rest. Every third
        // tree is of the highland kind.
        if (i < 8) AddTree(at, biome, i, i % 3 == 0);
        else (i % 2 ? AddBush : AddRock)(at, biome);
    }
    return mesh;
}

// A hamlet around the landmark that the address names.
Shared<Content> MakeTown(const std::string& address, const Type*) {
    auto words = SplitName(address);
    auto mesh = MakeShared<Mesh>();
    MeshBuilder builder(*mesh);
    Rgb roof = HasAny(words, "red") ? palette::red : HasAny(words, "purple") ? palette::purple : palette::blue;
    auto center = builder.At(Stand({0, 0, 1.2f}, -20));
    // The first landmark in this chain wins. An address that names none of them gets a tower,
    // which is pointed if it says "spire".
    if (HasAny(words, "castle")) AddCastle(center.At(Scale(0.8f)), roof);
    else if (HasAny(words, "windmill")) AddWindmill(center, roof);
    else if (HasAny(words, "columns")) AddColumns(center);
    else AddTower(center, roof, 0.95f, 3.2f, HasAny(words, "spire"));
    // The left house has a plain tile roof and the right one the town's colour; "camp" turns both
    // into tents of that colour.
    for (float side : {-1.f, 1.f}) {
        auto at = builder.At(Stand({side * 3, 0, -1}, side * 25, 0.8f));
        if (HasAny(words, "camp")) AddTent(at, roof);
        else AddHouse(at, side < 0 ? palette::tile : roof);
    }
    AddFlag(builder.At({1.4f, 0, -2.4f}), roof, 2.6f);
    return mesh;
}

Shared<Content> MakeStationDais(const std::string&, const Type*) {
    auto mesh = MakeShared<Mesh>();
    auto dais = MeshBuilder(*mesh).Facets();
    dais.Paint(palette::wall * 0.7f, palette::wall).Lathe({{1.95f, -0.5f}, {1.8f, 0.25f}, {0, 0.25f}}, 6);
    dais.Paint(palette::stone).Lathe({{1.4f, 0.25f}, {1.3f, 0.36f}, {0, 0.36f}}, 6);
    return mesh;
}

// A five-pointed star around the origin.
Shared<Content> MakeStar(const std::string&, const Type*) {
    auto mesh = MakeShared<Mesh>();
    std::vector<Vector2> outline;
    // Ten corners, 36 degrees apart, alternate between the tips at 0.75 and the notches at 0.36.
    // The first is a tip straight up, at (0, 0.75), and the rest follow counterclockwise.
    for (int i = 0; i < 10; ++i) outline.push_back(Vector2{-Sin(float(i) * 36), Cos(float(i) * 36)} * (i % 2 ? 0.36f : 0.75f));
    MeshBuilder(*mesh).Glow(palette::lamp, 0.6f).Facets().Pillow(outline, 0.25f);
    return mesh;
}

[[maybe_unused]] const bool storyMapsAdded =
    AddPlaceholders(Mesh::rtContent, "chapter_land_*", MakeChapterLand) &&
    AddPlaceholders(Mesh::rtContent, "world_land", MakeWorldLand) &&
    AddPlaceholders(Mesh::rtContent, "stage_land_*", MakeStageLand) &&
    AddPlaceholders(Mesh::rtContent, "stage_trees_*", MakeStageTrees) && AddPlaceholders(Mesh::rtContent, "town_*", MakeTown) &&
    AddPlaceholders(Mesh::rtContent, "station_dais", MakeStationDais) && AddPlaceholders(Mesh::rtContent, "map_star", MakeStar);

}  // namespace
}  // namespace rt::models
