/*
 * Generates plants, rocks, crystals and clouds for the scenery. The biome's flora selects the
 * shape, so a caller asks for a tree, bush or tuft and gets what suits the climate, which may be a
 * cactus, a crystal or a pebble. A seed varies color and form through Chance, with different
 * second arguments for different traits. The functions keep no state between calls.
 */
#include "placeholders/scenery/nature.h"

namespace rt::models {
namespace {

void AddTrunk(const MeshBuilder& at) { at.Paint(palette::wood).Lathe({{0.24f, -0.4f}, {0.14f, 1.4f}}, 4); }

Rgb LeafColor(const Biome& biome, int seed) {
    // A chance of 0.1 picks leaves[1], 0.2 picks leaves[2], and everything from 0.3 up the common
    // leaves[0]. Brightness uses another chance, so it does not depend on the color.
    float kind = Chance(seed, 2);
    return biome.leaves[kind < 0.14f ? 1 : kind < 0.3f ? 2 : 0] * (0.9f + 0.2f * Chance(seed, 3));
}

void AddPine(const MeshBuilder& at, const Biome& biome, int seed) {
    AddTrunk(at);
    Rgb green = biome.pine * (0.85f + 0.3f * Chance(seed, 1));
    for (float tier : {0.f, 1.f, 2.f}) {
        // The tiers span 0.7 to 2.5, 1.6 to 3.25 and 2.5 to 4, so a cone always begins at or below
        // the tip of the one under it and the trunk stays covered.
        float radius = 1.3f - tier * 0.3f, bottom = 0.7f + tier * 0.9f, top = 2.5f + tier * 0.75f;
        auto cone = at.At(Yaw(tier * 25)).Facets(0.12f);
        cone.Paint(green * (0.75f + tier * 0.1f), green * 1.3f).Lathe({{radius, bottom}, {0, top}}, 6);
        // Snow starts 24 percent up the cone, where the cone has narrowed to 0.76 of its radius.
        // At 0.86 the snow lies outside it and is not swallowed.
        if (biome.flora == Flora::Snowy)
            cone.Glow(biome.lightGround, 0.3f).Lathe({{radius * 0.86f, Lerp(bottom, top, 0.24f)}, {0, top + 0.15f}}, 6);
    }
}

void AddLeafyTree(const MeshBuilder& at, Rgb leaves) {
    AddTrunk(at);
    auto crown = at.Paint(leaves * Rgb{0.62f, 0.7f, 0.78f}, leaves * 1.1f).Facets(0.26f);
    crown.Ball({0, 2.3f, 0}, {1.25f, 1.15f, 1.25f}, 7);
    crown.Ball({0.8f, 1.6f, 0.3f}, 0.8f, 5);
    crown.Ball({-0.7f, 1.65f, -0.4f}, 0.75f, 5);
}

void AddPalm(const MeshBuilder& at, Rgb leaves) {
    Vector3 top{0.6f, 3, 0};
    at.Paint(palette::wood, palette::wood * 1.45f).Facets().Tube(up * -0.4f, {-0.1f, 1.6f, 0}, top, {0.26f, 0.19f, 0.15f, 0.13f});
    // Adding 360 / 7 seven times can end slightly below 360 through rounding. The limit of 359
    // prevents an eighth frond on top of the first.
    for (float angle = 0; angle < 359; angle += 360.f / 7) {
        Vector3 out = Around(angle);
        at.Paint(leaves * 0.75f, leaves * 1.15f)
            .Facets()
            .Tube(top, top + out + up * 0.8f, top + out * 1.8f - up * 0.5f, {0.06f, 0.36f, 0.3f, 0}, up, 0.2f);
    }
}

void AddCactus(const MeshBuilder& at, Rgb green) {
    auto body = at.Paint(green * 0.8f, green * 1.2f).Facets();
    body.Lathe({{0.3f, -0.3f}, {0.38f, 1.9f}, {0.24f, 2.25f}, {0, 2.35f}}, 6);
    body.Tube({0, 0.8f, 0}, {0.95f, 0.7f, 0}, {0.8f, 1.8f, 0}, {0.2f, 0.24f, 0.24f, 0.06f});
    body.Tube({0, 1.2f, 0}, {-0.85f, 1.1f, 0}, {-0.72f, 2, 0}, {0.18f, 0.2f, 0.2f, 0.06f});
}

void AddDeadTree(const MeshBuilder& at, Rgb bark) {
    auto wood = at.Paint(bark * 0.8f, bark * 1.3f).Facets();
    wood.Tube(up * -0.4f, {0.3f, 1.5f, 0}, {-0.1f, 3.2f, 0}, {0.34f, 0.2f, 0});
    for (float height : {1.f, 1.5f, 2.f}) {
        // Higher branches are shorter, from 1.2 down to 0.9, and 130 degrees of turn between them
        // spreads them around the trunk.
        Vector3 from = up * height, out = Around(height * 260, 1.5f - height * 0.3f);
        wood.Tube(from, from + out * 0.9f, from + out + up, {0.13f, 0.09f, 0});
    }
}

}  // namespace

void AddTree(const MeshBuilder& at, const Biome& biome, int seed, bool highland) {
    Rgb leaves = LeafColor(biome, seed);
    // Only the snowy and burnt cases use this. Highland trees are never crystals.
    bool crystal = !highland && Chance(seed, 9) < 0.22f;
    switch (biome.flora) {
        case Flora::Leafy: highland ? AddPine(at, biome, seed) : AddLeafyTree(at, leaves); break;
        case Flora::Arid: highland ? AddCactus(at, biome.pine) : AddPalm(at, leaves); break;
        case Flora::Snowy: crystal ? AddCrystal(at, leaves) : AddPine(at, biome, seed); break;
        case Flora::Burnt: crystal ? AddCrystal(at, leaves) : AddDeadTree(at, biome.pine); break;
    }
}

void AddRock(const MeshBuilder& at, const Biome& biome) {
    at.Paint(biome.rock * 0.8f, biome.rock * 1.2f).Facets(0.35f).Ball({}, {0.8f, 0.65f, 0.7f}, 5, -20);
}

void AddBush(const MeshBuilder& at, const Biome& biome) {
    // Nothing green grows in a burnt biome, so callers get a rock in place of the bush.
    if (biome.flora == Flora::Burnt) {
        AddRock(at, biome);
        return;
    }
    Rgb low = biome.flora == Flora::Leafy ? biome.darkGround * 0.75f : biome.pine * 0.9f;
    at.Paint(low, biome.ground).Facets(0.2f).Ball({0, 0.1f, 0}, {0.75f, 0.65f, 0.75f}, 6, -15);
}

void AddCrystal(const MeshBuilder& at, Rgb color) {
    auto glass = at.Glow(color, 0.45f).Paint(color * 0.7f, Lerp(color, palette::white, 0.55f)).Facets();
    // One upright crystal and two smaller ones leaning to opposite sides. They start 0.4 below the
    // origin before scaling, which hides where they meet.
    for (auto [lean, size] : {std::pair(5.f, 1.f), {-32.f, 0.62f}, {38.f, 0.5f}})
        glass.At(Yaw(lean * 2) * Roll(lean) * Scale(size)).Lathe({{0.3f, -0.4f}, {0.45f, 1.6f}, {0, 2.3f}}, 5);
}

void AddTuft(const MeshBuilder& at, const Biome& biome, Rgb ground, int seed) {
    // Other biomes have no grass, so a pebble of 0.12 to 0.24 times the normal rock size takes its
    // place.
    if (biome.flora != Flora::Leafy) {
        AddRock(at.At(Stand({}, float(seed * 40), 0.12f + 0.12f * Chance(seed))), biome);
        return;
    }
    auto blades = at.Glow({}, 0.8f);
    for (float angle : {20.f, 140.f, 260.f}) {  // two-sided, because tiles are rotated
        Vector3 out = Around(angle + float(seed * 50)), side = Cross(out, up) * 0.07f, foot = out * 0.07f;
        // Triangle gets corners that have already gone through the placement, unlike the shapes
        // above, which are given local coordinates.
        Vector3 a = at.placement.Point(foot - side), b = at.placement.Point(foot + side);
        Vector3 tip = at.placement.Point(out * 0.22f + up * (0.26f + 0.2f * Chance(seed, int(angle))));
        blades.Triangle(a, tip, b, ground * 0.72f, ground * 0.98f, ground * 0.72f);
        // The same blade with its corners in reverse order, which makes it visible from behind.
        blades.Triangle(b, tip, a, ground * 0.72f, ground * 0.98f, ground * 0.72f);
    }
    // Only seeds divisible by 3 bloom. Seed 9 takes leaves[1], seed 3 is white and seed 6 has the
    // lamp color.
    if (seed % 3) return;
    Rgb petals = seed % 9 == 0 ? biome.leaves[1] : seed % 2 ? palette::white : palette::lamp;
    for (int i = 0; i < 3; ++i)
        AddPatch(at.Glow({}, 0.6f).At(Around(float(i * 130 + seed), 0.4f) + up * 0.12f), 0.11f, petals, i, 5);
}

void AddPatch(const MeshBuilder& at, float radius, Rgb color, int seed, int corners) {
    // The first point stays at the origin and is the center of the fan; the corners follow it.
    std::vector<Vector3> points(1);
    // Corner distances vary between 0.8 and 1.1 of the radius, so a patch may reach slightly
    // beyond the radius it was given.
    for (int i = 0; i < corners; ++i)
        points.push_back(Around(360.f * float(i) / float(corners) + float(seed), radius * (0.8f + 0.3f * Chance(seed, i))));
    at.Paint(color, color).Fan(points, up);
}

void AddCloud(const MeshBuilder& at, int seed) {
    auto puff = at.Glow({}, 0.55f).Paint(Hex(0xF4E4F4), palette::white);
    for (int i = -2; i <= 2; ++i) {
        // Puffs shrink by 0.3 a step from the middle. The second arguments here run from -2 to 2
        // and those for the offset from 7 to 11, so size and offset vary independently.
        float r = 1.25f - float(std::abs(i)) * 0.3f + Chance(seed, i) * 0.3f;
        puff.Ball({float(i) * 1.1f, r * 0.4f, Chance(seed, i + 9) - 0.5f}, {r * 1.15f, r * 0.7f, r}, 8);
    }
}

void AddCloudRing(const MeshBuilder& at, float lowest, float spread) {
    for (int i = 0; i < 14; ++i) {
        // Fourteen steps of 26 degrees end at 338, which closes the ring with a gap of 22, nearly
        // the same as the others.
        float angle = float(i) * 26;
        AddCloud(at.At(Stand(Around(angle, 135) + up * (lowest + spread * Chance(i)), 90 - angle, 3 + 2.5f * Chance(i, 1))), i);
    }
}

}  // namespace rt::models
