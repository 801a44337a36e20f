// The stadium around a battlefield, with the red fans on the left and the blue ones on the right. The mesh
// "stadium_bowl_BIOME" surrounds the tiles of a battle; the sprite "stadium_backdrop" looks across it.
#include "placeholders/scenery/buildings.h"
#include "placeholders/scenery/scenery_sprite.h"
#include "runtime/content/content.h"

namespace rt::models {
namespace {

// Along z the arena's radius is 20.4 * 0.785, about 16.
constexpr float arenaRadius = 20.4f, arenaDepth = 0.785f;  // the bowl is an ellipse, shorter along z
constexpr float arenaWall = 0.7f, tierDepth = 1.7f, tierRise = 0.9f;
constexpr int tierCount = 6, bowlSides = 40;

// Zero degrees is to the right along x, and 90 degrees is the far side along z. The squeeze by
// arenaDepth has to match the scale of the ring in AddStadiumBowl, or people and flags would not
// stand on the tiers.
Vector3 OnBowl(float degrees, float radius, float height) {
    return {Cos(degrees) * radius, height, Sin(degrees) * radius * arenaDepth};
}

Rgb TeamColorAt(float degrees) { return Cos(degrees) < 0 ? palette::red : palette::blue; }

void AddSpectators(const MeshBuilder& builder, int tier) {
    constexpr Rgb skins[] = {Hex(0xF6D0B0), Hex(0xD8A078), Hex(0x9A6848)}, shirts[] = {Hex(0xF4E8D0), Hex(0xFFC850)};
    // The row stands 0.6 of the way into its tier. Tier 0 has radius 20.4 + 0.6 * 1.7 = 21.42 at
    // height 0.7, which gives int(94.2) = 94 seats.
    float radius = arenaRadius + (float(tier) + 0.6f) * tierDepth, height = arenaWall + float(tier) * tierRise;
    int seats = int(radius * 4.4f);
    for (int seat = 0; seat < seats; ++seat) {
        // Seeds stay distinct between tiers because even the top row has fewer than 1000 seats,
        // about 131.
        int seed = tier * 1000 + seat;
        if (Chance(seed) < 0.16f) continue;
        float degrees = (float(seat) + 0.4f * Chance(seed, 1)) * 360 / float(seats);
        auto at = builder.At(Stand(OnBowl(degrees, radius, height), degrees, 0.9f + 0.3f * Chance(seed, 2)));
        // Most shirts take the colour of the side they are on, in varying brightness; the rest
        // alternate between two neutral ones.
        Rgb shirt = Chance(seed, 3) < 0.7f ? TeamColorAt(degrees) * (0.85f + 0.3f * Chance(seed, 4)) : shirts[seat % 2];
        at.Paint(shirt).Lathe({{0.46f, 0}, {0.24f, 0.85f}}, 5);
        // Chance has to stay below 1 here, as a 1 would index past the three skins.
        at.Paint(skins[int(Chance(seed, 5) * 3)]).Lathe({{0.14f, 0.78f}, {0.33f, 1.02f}, {0.25f, 1.3f}, {0, 1.4f}}, 5);
    }
}

void AddStadiumBowl(const MeshBuilder& builder, const Biome& biome) {
    Rgb stone = Lerp(palette::wall, biome.rock, 0.35f);
    // The ring squeezes its circles into the ellipse. Whatever is placed through OnBowl uses the
    // plain builder, because OnBowl has already applied the squeeze.
    auto ring = builder.At(Scale({1, 1, arenaDepth})).Facets();
    ring.Paint(biome.path * 0.8f, biome.path * 0.9f).Lathe({{arenaRadius, -0.45f}, {0, -0.45f}}, bowlSides);
    // Here `below` is the height where the previous tier ended, so each wall starts there: the
    // first rises from -0.45 to 0.7, the second from 0.7 to 1.6.
    float radius = arenaRadius, below = -0.45f;
    for (int tier = 0; tier < tierCount; ++tier, radius += tierDepth) {
        float height = arenaWall + float(tier) * tierRise;
        ring.Paint(stone * 0.9f, stone * 0.72f).Lathe({{radius, height}, {radius, below}}, bowlSides);
        ring.Paint(stone * 0.85f, stone).Lathe({{radius + tierDepth, height}, {radius, height}}, bowlSides);
        AddSpectators(builder, tier);
        below = height;
    }
    // After six tiers the radius is 30.6 and `below` is 5.2, so the outer wall is 1.6 thick and
    // its top lies at 7.2.
    ring.Paint(stone).Lathe({{radius + 1.6f, -0.5f}, {radius + 1.6f, below + 2}, {radius, below + 2}, {radius, below}},
                            bowlSides);
    ring.Paint(biome.darkGround, biome.ground).Lathe({{200, -0.5f}, {radius, -0.5f}}, bowlSides);

    // Twenty banners, from 9 to 351 degrees. None falls on 90 or 270, where the team colours meet.
    // They hang 0.2 inside the arena wall so that it does not hide them.
    for (float degrees = 9; degrees < 360; degrees += 18) {
        auto banner = builder.At(Stand(OnBowl(degrees, arenaRadius - 0.2f, -0.3f), 90 - degrees));
        banner.Paint(TeamColorAt(degrees)).Box({}, {2.2f, arenaWall + 0.4f, 0.15f});
        banner.Paint(palette::lamp).Box({}, {2.3f, 0.2f, 0.2f});
        // The side towards the camera stays low.
        if (degrees < 200 || degrees > 340)
            AddFlag(builder.At(Stand(OnBowl(degrees, radius + 0.8f, below + 2), 0, 1.6f)), TeamColorAt(degrees), 2.6f);
    }
    // No tower stands on the near half, where z is negative and the backdrop's camera is.
    for (float degrees : {0.f, 54.f, 126.f, 180.f})
        AddTower(builder.At(OnBowl(degrees, radius + 1.5f, 0)), TeamColorAt(degrees), 2.2f, 12, true);
}

Shared<Content> MakeStadiumBowl(const std::string& address, const Type*) {
    auto mesh = MakeShared<Mesh>();
    AddStadiumBowl(MeshBuilder(*mesh), BiomeOf(address));
    return mesh;
}

Shared<Content> MakeStadiumBackdrop(const std::string&, const Type*) {
    // The camera is at z = -16, right at the near edge of the arena, so the near tiers are behind
    // it and do not block the view.
    return MakeShared<ScenerySprite>(ScenerySprite::Shot{{1920, 1080}, 0.75f, {0, 7, -16}, {0, 6, 20}, 58},
                                     [](const MeshBuilder& builder) { AddStadiumBowl(builder, BiomeOf("meadow")); });
}

[[maybe_unused]] const bool stadiumAdded = AddPlaceholders(Mesh::rtContent, "stadium_bowl_*", MakeStadiumBowl) &&
                                           AddPlaceholders(Sprite::rtContent, "stadium_backdrop", MakeStadiumBackdrop);

}  // namespace
}  // namespace rt::models
