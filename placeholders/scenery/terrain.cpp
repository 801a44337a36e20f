/*
 * Turns a height function into a mesh of land, water and shore, and plants it. AddSurface samples
 * Ground on an uneven grid and hands each triangle to AddLand, AddWater and AddFoam, depending on
 * how many of its corners are under water. AddVegetation samples the same Ground, so plants meet
 * the surface closely. Randomness comes from grid indices and positions, so the same terrain gives
 * the same result again.
 */
#include "placeholders/scenery/terrain.h"

#include "placeholders/scenery/nature.h"

namespace rt::models {
namespace {

using Face = std::array<Vector3, 3>;

void AddLand(const MeshBuilder& builder, const Terrain& terrain, const Face& face) {
    auto& biome = terrain.biome;
    auto [a, b, c] = face;
    Vector3 center = (a + b + c) / 3;
    float jitter = Chance(int(center.x * 31), int(center.z * 17));
    // The normal's y is the cosine of the slope: above height 2 a face is rock from about 42
    // degrees on, below it from about 49. This needs corners in an order that makes the normal
    // point up.
    bool steep = Cross(b - a, c - a).Normalized().y < (center.y < 2 ? 0.66f : 0.74f);
    // The face's centre chooses the band, from the peak downwards, so a face does not mix bands.
    // Within grass the colour still varies from corner to corner.
    auto color = [&](Vector3 point) {
        if (center.y > 10 + jitter * 2) return biome.peak;
        if (steep || center.y > 6.5f + jitter * 2) return Lerp(biome.soil, biome.rock, SmoothStep(0, 3, center.y));
        return center.y < terrain.waterLevel + 0.4f ? biome.beach : biome.GroundAt(point);
    };
    float tone = 0.975f + 0.05f * jitter;
    builder.Triangle(a, b, c, color(a) * tone, color(b) * tone, color(c) * tone);
}

void AddWater(const MeshBuilder& builder, const Terrain& terrain, const Face& face) {
    auto& biome = terrain.biome;
    auto color = [&](Vector3 bed) {
        // The depth is negative at corners on dry land, which therefore get the shallow colour.
        float depth = terrain.waterLevel - bed.y;
        return Lerp(Lerp(biome.shallowWater, biome.water, SmoothStep(0, 0.9f, depth)), biome.deepWater,
                    SmoothStep(0.7f, 3, depth));
    };
    auto surface = [&](Vector3 bed) { return Vector3(bed.x, terrain.waterLevel, bed.z); };
    auto [a, b, c] = face;
    builder.Glow({}, biome.waterGlow).Triangle(surface(a), surface(b), surface(c), color(a), color(b), color(c));
}

// A strip from the face's waterline downhill.
void AddFoam(const MeshBuilder& builder, const Terrain& terrain, const Face& face) {
    float level = terrain.waterLevel;
    // With one or two corners under water, exactly two edges cross the level, so there are two
    // points. The heights on such an edge differ, so the division is sound: from 0.5 to -1.5 at
    // level -0.5, the point lies halfway.
    std::vector<Vector3> shore;
    for (std::size_t i = 0; i < 3; ++i)
        if (Vector3 p = face[i], q = face[(i + 1) % 3]; (p.y < level) != (q.y < level))
            shore.push_back(Lerp(p, q, (level - p.y) / (q.y - p.y)) + up * 0.02f);
    auto outwards = [&](Vector3 p) {
        // Positive where the ground falls in the direction of the step, so the two drops together
        // point downhill.
        auto drop = [&](Vector3 step) { return terrain.Ground(p - step).y - terrain.Ground(p + step).y; };
        return p + Vector3(drop({0.8f, 0, 0}), 0, drop({0, 0, 0.8f})).Normalized() * 0.26f;
    };
    Vector3 a = outwards(shore[0]), b = outwards(shore[1]);
    // The fan's centre is the middle of the strip's diagonal, from shore[0] to b.
    MeshBuilder(*builder.mesh)
        .Glow(terrain.biome.foam, std::min(terrain.biome.waterGlow + 0.2f, 1.f))
        .Fan({Lerp(shore[0], b, 0.5f), shore[0], shore[1], b, a}, up);
}

}  // namespace

void Terrain::AddSurface(const MeshBuilder& builder, float step, int cells) const {
    // Keeps cells near `step` in the middle and stretches them towards the rim, by 4.2 at the last
    // one. With step 2.5 and 14 cells, n = 7 lands at 19.25 and n = 14 at 147.
    auto spread = [&](float n) { return n * step * (1 + 3.2f * std::pow(std::abs(n) / float(cells), 5.f)); };
    std::vector<Vector3> grid;
    // The jitter is at most 0.3 of a cell either way, so neighbours cannot change places and fold
    // the surface.
    for (int i = -cells; i <= cells; ++i)
        for (int j = -cells; j <= cells; ++j)
            grid.push_back(Ground(
                {spread(float(i) + (Chance(i, j) - 0.5f) * 0.6f), 0, spread(float(j) + (Chance(j, i + 99) - 0.5f) * 0.6f)}));

    auto addFace = [&](const Face& face) {
        auto submerged = std::ranges::count_if(face, [&](Vector3 p) { return p.y < waterLevel; });
        if (submerged < 3) AddLand(builder, *this, face);
        if (submerged > 0) AddWater(builder, *this, face);
        // True for one or two submerged corners, the cases in which AddFoam finds its two shore
        // points.
        if (submerged % 3) AddFoam(builder, *this, face);
    };
    auto side = std::size_t(cells) * 2 + 1;
    for (std::size_t i = 0; i + 1 < side; ++i)
        for (std::size_t j = 0; j + 1 < side; ++j) {
            auto* row = &grid[i * side + j];
            // The corners go around the cell, with z growing from a to b and x from a to d. Both
            // triangles keep this direction, so their normals point up.
            Vector3 a = row[0], b = row[1], c = row[side + 1], d = row[side];
            bool odd = (i + j) % 2;  // alternating diagonals
            addFace({a, b, odd ? c : d});
            addFace({odd ? a : b, c, d});
        }
}

void Terrain::AddVegetation(const MeshBuilder& builder, Rect area, float spacing, float size,
                            const std::function<bool(Vector3)>& isFree) const {
    for (int i = 0; float(i) * spacing < area.width; ++i)
        for (int j = 0; float(j) * spacing < area.height; ++j) {
            int seed = i * 1000 + j;
            Vector3 p = Ground({area.x + (float(i) + Chance(seed, 4) * 0.8f) * spacing, 0,
                                area.y + (float(j) + Chance(seed, 5) * 0.8f) * spacing});
            // Leaves out the water and the beach, which AddLand also ends at 0.4 above the level,
            // as well as the bare heights.
            if (p.y < waterLevel + 0.4f || p.y > 7 || !isFree(p)) continue;
            auto at = builder.At(Stand(p, Chance(seed, 6) * 360, size * (0.75f + 0.5f * Chance(seed, 7))));
            float roll = Chance(seed, 8);
            // Height favours the highland kind: at height 5 the bonus is 0.4, so noise above 0.18
            // is enough.
            bool highland = Noise(p + Vector3(50, 0), 13) + p.y * 0.08f > 0.58f;
            // One roll decides everything, and trees come first. Where no tree grows, rolls above
            // 0.92 give rocks and those from 0.8 to 0.92 bushes.
            if (roll < SmoothStep(0.3f, 0.6f, Noise(p, 9)) * biome.treeDensity) AddTree(at, biome, seed, highland);
            else if (roll > 0.92f) AddRock(at, biome);
            else if (roll > 0.8f) AddBush(at, biome);
        }
}

// Folds the noise so that its middle value becomes a crest: 0.5 gives 1, while 0.2 and 0.8 give
// 0.4. The finer noise roughens the result.
float Ridges(Vector3 point) { return 1 - std::abs(Noise(point, 15) * 2 - 1) + 0.35f * Noise(point, 5); }

// Built at radius 1 and scaled as a whole, with the top at height 0. The upper rim juts out
// slightly over the soil, at 1.008 to 1.
void AddHexagon(const MeshBuilder& at, float radius, Rgb top, Rgb soil) {
    auto tile = at.At(Scale(radius)).Facets();
    tile.Paint(soil * 0.7f, soil).Lathe({{0.9f, -0.75f}, {1, -0.105f}}, 6);
    tile.Paint(top * 0.7f, top * 0.85f).Lathe({{1.008f, -0.108f}, {0.968f, -0.006f}}, 6);
    tile.Paint(top * 1.1f, top * 1.07f).Lathe({{0.968f, -0.006f}, {0.91f, 0}}, 6);
    tile.Paint(top * 0.98f, top * 1.04f).Lathe({{0.91f, 0}, {0, 0}}, 6);
}

}  // namespace rt::models
