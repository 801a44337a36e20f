// The art of island exploration: the floating island, its sky, a block with two faces, and the markers of flipped blocks.
#include "placeholders/scenery/buildings.h"
#include "placeholders/scenery/nature.h"
#include "placeholders/scenery/scenery_sprite.h"
#include "runtime/content/content.h"

namespace rt::models {
namespace {

constexpr Rgb treasureGold = Hex(0xFFC850), portalLight = Hex(0x8FF0FF);

// Modeled with its top at y = 0 and a radius of about 1, so the caller's scale is the island's
// radius. The grass starts inside the rock's rim and bulges out to 1.03, which covers the seam.
void AddFloatingRock(const MeshBuilder& at, const Biome& biome, int sides) {
    at.Paint(biome.rock * 0.55f, biome.soil)
        .Facets(0.035f)
        .Lathe({{0, -1.05f}, {0.3f, -0.8f}, {0.62f, -0.58f}, {0.86f, -0.32f}, {0.98f, -0.09f}}, sides);
    at.Paint(biome.darkGround, biome.ground).Facets().Lathe({{0.96f, -0.13f}, {1.03f, -0.07f}, {1, 0}, {0, 0}}, sides);
}

void AddExploreIsland(const MeshBuilder& builder) {
    auto& biome = BiomeOf("meadow");
    // Lowering the ground to -0.45 leaves room for a block centered on y = 0, whose lower face is
    // at -0.4. The path disc on top reaches -0.42 and still clears it.
    auto at = builder.At({0, -0.45f, 0});
    AddFloatingRock(at.At(Scale(9.2f)), biome, 18);
    // The bare disc ends at 6.9, and the props and grass around it begin at 7.2.
    at.Paint(biome.path * 0.9f, biome.path * 0.7f).Lathe({{6.9f, 0.02f}, {0, 0.03f}}, 18);

    // Tall props are placed at the back and the sides, where they hide no block.
    for (int i = 0; float degrees : {2.f, 16.f, 50.f, 64.f, 118.f, 131.f, 166.f, 180.f}) {
        // Trees 0, 3 and 6 ask for the highland kind, which is a pine in a leafy biome.
        AddTree(at.At(Stand(Around(degrees, 7.9f + 0.5f * Chance(i)), degrees, 0.7f + 0.35f * Chance(i, 1))), biome, i,
                i % 3 == 0);
        ++i;
    }
    AddTower(at.At(Around(90, 7.9f)), palette::blue, 0.85f, 2.6f, true);
    AddTent(at.At(Stand(Around(148, 7.9f), -40, 0.6f)), palette::red);
    AddColumns(at.At(Stand(Around(33, 7.8f), 30, 0.6f)));
    AddSupplies(at.At(Stand(Around(232, 7.9f), 20, 0.7f)));
    AddCampfire(at.At(Stand(Around(304, 7.8f), 0, 0.8f)));
    for (float degrees : {200.f, 252.f, 286.f, 338.f}) AddBush(at.At(Stand(Around(degrees, 8), degrees, 0.8f)), biome);
    for (int i = 0; i < 40; ++i) AddTuft(at.At(Around(float(i) * 9, 7.2f + 1.6f * Chance(i, 2))), biome, biome.ground, i);

    // The first element names Vector3 so that the braced ones after it can be deduced.
    for (int i = 0; Vector3 position : {Vector3(-11.2f, -1.5f, 6), {11.4f, -2.5f, 7.5f}, {9.6f, -3, -5.5f}}) {
        auto islet = builder.At(position);
        AddFloatingRock(islet.At(Scale(1.3f)), biome, 7);
        AddCrystal(islet.At(Scale(0.7f)), i++ % 2 ? portalLight : Hex(0xFFB0E8));
    }
}

// Centered on its origin, so that half a turn about x swaps the grassy face with the paved one.
void AddExploreBlock(const MeshBuilder& at) {
    constexpr float radius = 2.2f, half = 0.4f;
    auto& biome = BiomeOf("meadow");
    // Builds one half of the block, from the middle plane up to a beveled top. The halves are open
    // where they meet at y = 0, so a block needs both.
    auto face = [&](const MeshBuilder& side, Rgb top, Rgb edge) {
        side.Facets().Paint(edge * 0.8f, edge).Lathe({{radius, 0}, {radius, half - 0.14f}}, 6);
        side.Facets().Paint(top * 0.8f, top).Lathe({{radius, half - 0.14f}, {radius - 0.16f, half}, {0, half}}, 6);
    };
    face(at, biome.lightGround, biome.soil);
    // Half a turn about x points the second half down without mirroring it, so its surfaces still
    // face outward.
    face(at.At(Pitch(180)), Hex(0xEAD9B4), palette::stone);

    auto top = at.At({0, half, 0});
    top.Paint(biome.soil * 1.2f).Facets(0.04f).Ball({}, {1.1f, 0.3f, 1.1f}, 8, 0);
    // The bars of the cross rise to 0.38 above the face and the mound only to 0.3, so the cross
    // stays visible over its whole length.
    for (float degrees : {45.f, -45.f}) top.At(Yaw(degrees)).Paint(palette::red).Box({0, 0.1f, 0}, {1.5f, 0.28f, 0.3f});
    for (int i = 0; i < 5; ++i) AddTuft(top.At(Around(float(i) * 72 + 10, 1.55f)), biome, biome.lightGround, i);
}

void AddOpenChest(const MeshBuilder& at, Rgb color) {
    at.Glow(color, 0.5f).Lathe({{1.6f, 0}, {1.55f, 0.05f}, {1.35f, 0.05f}, {1.3f, 0}}, 18);
    at.Glow(color, 0.3f).Box({}, {1.7f, 0.8f, 1.1f});
    // The origin moves to the top back edge of the chest, which makes Pitch swing the lid about
    // its hinge. The boxes below are therefore centered at z = -0.55, half the lid's depth in
    // front of it.
    auto lid = at.At(Move({0, 0.8f, 0.55f}) * Pitch(65));
    lid.Glow(color, 0.4f).Box({0, 0, -0.55f}, {1.7f, 0.3f, 1.1f});
    // Rolled upside down, this thin box lies under the lid and gives it a darker inside.
    lid.At(Roll(180)).Glow(color * 0.7f, 0.6f).Box({0, 0, -0.55f}, {1.7f, 0.02f, 1.1f});
    // The straps are 0.06 deeper and 0.04 taller than the chest, so they stand out from its faces.
    for (float x : {-0.6f, 0.6f}) at.Metal(treasureGold).Box({x, 0, 0}, {0.2f, 0.84f, 1.16f});
    at.Metal(treasureGold).Box({0, 0.35f, -0.56f}, {0.3f, 0.35f, 0.1f});
    at.Glow(treasureGold, 0.5f).Facets(0.05f).Ball({0, 0.8f, 0}, {0.75f, 0.32f, 0.48f}, 7, 0);
    AddCrystal(at.At(Stand({0, 0.9f, 0}, 20, 0.36f)), color);
}

void AddExitPortal(const MeshBuilder& at) {
    at.Paint(palette::stone).Facets().Lathe({{1.6f, 0}, {1.5f, 0.2f}, {0, 0.2f}}, 12);
    // The light is slightly larger than the opening: its radius of 0.8 passes the pillars' inner
    // edges at 0.775, and its ends sink into the base and the lintel. No gap shows around it.
    at.Glow(portalLight).Ball({0, 1.15f, 0}, {0.8f, 1.05f, 0.08f}, 12);
    for (float x : {-1.f, 1.f}) at.Paint(palette::wall).Box({x, 0.2f, 0}, {0.45f, 1.9f, 0.5f});
    at.Paint(palette::wall).Box({0, 2.05f, 0}, {2.8f, 0.35f, 0.65f});
    at.Metal(treasureGold).Box({0, 2.4f, 0}, {1.2f, 0.15f, 0.4f});
}

// Names must match exactly, although the registration below uses a wildcard. A name without a
// branch yields nullptr, so a new model needs an entry in the table or a branch here.
Shared<Content> MakeExploreMesh(const std::string& address, const Type*) {
    constexpr std::pair<const char*, Rgb> chests[] = {{"explore_green", palette::green},
                                                      {"explore_blue", palette::blue},
                                                      {"explore_orange", Hex(0xF08030)},
                                                      {"explore_purple", palette::purple},
                                                      {"explore_gold", Hex(0xFFD840)}};
    auto mesh = MakeShared<Mesh>();
    MeshBuilder builder(*mesh);
    auto chest = std::ranges::find_if(chests, [&](auto& entry) { return address == entry.first; });
    if (chest != std::end(chests)) AddOpenChest(builder, chest->second);
    else if (address == "explore_exit") AddExitPortal(builder);
    else if (address == "explore_block") AddExploreBlock(builder);
    else if (address == "explore_island") AddExploreIsland(builder);
    else return nullptr;
    return mesh;
}

Shared<Content> MakeExploreSky(const std::string&, const Type*) {
    auto addClouds = [](const MeshBuilder& builder) {
        for (int i = 0; i < 26; ++i) {
            // The height multiplies two chances, which gathers most clouds near the horizon and
            // leaves a few high up. They stand 55 to 80 units away in z.
            Vector3 position(Chance(i, 1) * 110 - 55, Chance(i, 2) * Chance(i, 4) * 46 + 2, 55 + 25 * Chance(i, 3));
            AddCloud(builder.At(Stand(position, 0, 1.2f + 1.6f * Chance(i))), i);
        }
    };
    // The callback receives the builder from the sprite, so the clouds are described here but not
    // built in this function.
    return MakeShared<ScenerySprite>(ScenerySprite::Shot{{1920, 1080}, 0.6f, {}, {0, 24, 60}, 42}, addClouds);
}

// Initializing this constant is what registers the generators; nothing reads it. Because of &&,
// the sky is registered only if the first call returned true.
[[maybe_unused]] const bool exploreArtAdded = AddPlaceholders(Mesh::rtContent, "explore_*", MakeExploreMesh) &&
                                              AddPlaceholders(Sprite::rtContent, "explore_sky", MakeExploreSky);

}  // namespace
}  // namespace rt::models
