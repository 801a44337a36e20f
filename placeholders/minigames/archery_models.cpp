// The meshes and sprites of the archery field, "archery_*". The wheel and what sticks in it face -z and are in the wheel's units.
#include "placeholders/figures/figure.h"
#include "placeholders/scenery/buildings.h"
#include "placeholders/scenery/nature.h"
#include "placeholders/scenery/terrain.h"
#include "placeholders/sprites/painted.h"
#include "runtime/content/content.h"

namespace rt::models {
namespace {

// Builds the archery game's meshes and paints its two sprites. A request reaches MakeArcheryMesh
// or MakeArcherySprite according to the content type, and the address then selects one builder or
// painter. The Add functions append to the mesh behind the builder they receive, in their own
// local space, so a larger object can place a smaller one with At, as the wheel does with the
// target. Scenery varies through Chance, which depends on its arguments alone, so each build gives
// the same layout.
constexpr Rgb strawColor = Hex(0xE8C060), targetRed = Hex(0xF0443C), targetGold = Hex(0xFFD040);
constexpr Rgb pennantColors[] = {palette::red, palette::lamp, palette::blue, palette::white, palette::green};

// Stacks five discs, each narrower and taller than the last: radius 0.34 and height 0.07 for the
// outermost, 0.076 and 0.118 for the gold centre. The steps keep the front faces out of a common
// plane. Pitch(-90) turns the lathe's upward axis toward -z.
void AddArcheryTarget(const MeshBuilder& at) {
    for (float ring = 0; Rgb color : {palette::white, targetRed, palette::white, targetRed, targetGold}) {
        // The increment must stay in the last initializer, because radius has to read the same
        // ring number as height.
        float radius = 0.34f - 0.066f * ring, height = 0.07f + 0.012f * ring++;
        at.At(Pitch(-90)).Facets().Glow(color, 0.6f).Lathe({{radius, 0}, {radius, height}, {0, height}}, 24);
    }
}

// The face is a fan of 48 triangles around the centre, four to each 30 degree wedge. The lathed
// parts are pitched so that their positive heights point to -z, toward the viewer, and negative
// ones lie behind the fan.
void AddArcheryWheel(const MeshBuilder& at) {
    constexpr int wedges = 12, steps = 4;
    constexpr float radius = 1.72f;
    auto rim = [](int step) {
        return Vector3(Cos(float(step) * 360 / (wedges * steps)), Sin(float(step) * 360 / (wedges * steps))) * radius;
    };
    for (int step = 0; step < wedges * steps; ++step) {
        Rgb color = step / steps % 2 ? Hex(0x2F5CB0) : Hex(0x4A84DC);
        // The later rim point comes first; swapping the two would reverse the winding and turn the
        // triangle's front to the other side.
        at.Glow({}, 0.45f).Triangle({}, rim(step + 1), rim(step), color * 0.8f, color, color);
    }
    auto face = at.At(Pitch(-90)).Facets().Glow({}, 0.25f);
    // The profile ends at radius 1.7, just inside the fan's 1.72, so no gap shows between the
    // wedges and the raised rim.
    face.Paint(palette::wood).Lathe({{0, -0.2f}, {1.9f, -0.2f}, {1.9f, 0.06f}, {1.72f, 0.1f}, {1.7f, 0}}, 48);
    face.Paint(strawColor).Lathe({{0.96f, 0}, {0.93f, 0.04f}, {0.9f, 0}}, 48);
    // The half turn makes the target face +z from the wooden back at z 0.2. Scaled by 4.4, its
    // radius is about 1.5, well within the back's 1.9.
    AddArcheryTarget(at.At(Move({0, 0, 0.2f}) * Yaw(180) * Scale({4.4f, 4.4f, 0.5f})));  // the back, seen during the opening
    face.Metal(targetGold).Lathe({{0.3f, 0}, {0.24f, 0.14f}, {0, 0.22f}}, 10);
    // Multiples of 30 degrees put the spokes on the seams between wedges, so a change to the wedge
    // count needs a new angle here. Long and short spokes alternate.
    for (int i = 0; i < wedges; ++i) {
        auto spoke = at.At(Roll(float(i) * 30)).Glow(targetGold, 0.5f);
        spoke.Ball({1.81f, 0, -0.09f}, 0.055f);
        spoke.Pillow({{0.25f, -0.07f}, {i % 2 ? 0.55f : 0.8f, 0}, {0.25f, 0.07f}}, 0.04f);
    }
}

// The end without feathers is at the origin and the shaft runs to z -1.1. Yaw(90) turns each
// feather's x into -z, so the outline's 0.75 to 1.16 lies along the rear of the shaft, and the
// roll spreads the three feathers 120 degrees apart.
void AddArcheryArrow(const MeshBuilder& at) {
    at.Glow(Hex(0xF4DCA8), 0.4f).Rod({}, {0, 0, -1.1f}, 0.036f);
    for (float degrees : {30, 150, 270})
        at.At(Roll(degrees) * Yaw(90))
            .Glow(Hex(0xFF8A30), 0.6f)
            .Pillow({{0.75f, 0}, {1.08f, 0}, {1.16f, 0.2f}, {0.92f, 0.2f}}, 0.025f);
}

// The control point at -2.6 pulls the middle of the string down to -1.3, half as far. Pennants sit
// at the middle of 15 equal steps, which leaves half a step free at both ends, and they hang
// straight down because only their position follows the curve.
void AddArcheryBunting(const MeshBuilder& at) {
    constexpr int pennants = 15;
    Vector3 left{-7, 0, 0}, sag{0, -2.6f, 0}, right{7, 0, 0};
    at.Paint(palette::white).Tube(left, sag, right, std::vector(pennants, 0.04f));
    for (int i = 0; i < pennants; ++i)
        at.At(Bezier(left, sag, right, (float(i) + 0.5f) / pennants))
            .Glow(pennantColors[std::size_t(i) % std::size(pennantColors)], 0.4f)
            .Pillow({{-0.38f, 0}, {0, -0.95f}, {0.38f, 0}}, 0.04f);
}

// The wooden bands are slightly taller and deeper than the bale, 1.13 by 1.26 against 1.1 by 1.2,
// so they stand out from its surface.
void AddHayBale(const MeshBuilder& at) {
    at.Paint(strawColor).Box({}, {2, 1.1f, 1.2f});
    for (float x : {-0.5f, 0.5f}) at.Paint(palette::wood).Box({x, 0, 0}, {0.1f, 1.13f, 1.26f});
}

// The archer's deck is near the origin, and the wheel's stand 12 units ahead of it.
void AddRangeFurniture(const MeshBuilder& at) {
    auto timber = at.Paint(palette::wood).Facets();
    // Planks 0.58 wide at a spacing of 0.62 leave gaps of 0.04.
    for (int i = 0; i < 7; ++i)
        at.Paint(Hex(0xB98450) * (0.9f + 0.15f * Chance(i))).Box({-7 + 0.62f * float(i), 0, 3.5f}, {0.58f, 0.8f, 3.4f});
    // Two legs lean together above x 3.22, and the beam below their tips reaches back toward the
    // archer, to z 12.4.
    for (float side : {-1, 1}) timber.Rod({3.22f + side * 3.4f, -0.2f, 16.8f}, {3.22f, 5.4f, 16.6f}, 0.36f);
    timber.Rod({3.22f, 5.2f, 16.8f}, {3.22f, 5.2f, 12.4f}, 0.25f);
    // The poles are 14 apart, as are the ends of AddArcheryBunting's string; keep the two
    // distances equal if a string is to span neighbouring poles.
    for (float x : {-17, -3, 11, 25}) {
        timber.Rod({x, -0.2f, 20}, {x, 10.2f, 20}, 0.17f);
        at.Metal(targetGold).Ball({x, 10.4f, 20}, 0.34f);
    }
    for (int i = 0; i < 9; ++i) AddHayBale(at.At(Stand({-5 + 2.1f * float(i), 0, 18}, 14 * Chance(i) - 7)));
    // The second layer starts at 1.1, the height of a bale, and is shifted sideways by 1 so that
    // its bales straddle the joints below. The extra argument to Chance gives it other angles than
    // the first layer.
    for (int i = 0; i < 8; ++i) AddHayBale(at.At(Stand({-4 + 2.1f * float(i), 1.1f, 18}, 14 * Chance(i, 1) - 7)));
    AddTent(at.At(Stand({-15.6f, 0, 26}, -20, 2.1f)), palette::red);
    AddTent(at.At(Stand({16, 0, 25}, 25, 2.1f)), palette::blue);
    AddSupplies(at.At(Stand({12.5f, 0, 14}, 30, 1.2f)));
    AddCastle(at.At(Stand({-20, 0, 62}, 60, 2.2f)), palette::blue);
    AddFence(at, {-14, 0, 17}, {-7, 0, 16});
    AddFence(at, {13, 0, 17}, {20, 0, 15});
    AddFence(at, {-10.5f, 0, 8}, {-9.5f, 0, -2});
}

void AddArcheryRange(const MeshBuilder& at) {
    auto& biome = BiomeOf("meadow");
    auto fromLane = [](Vector3 p) { return Distance({p.x, 0, p.z}, {1, 0, 10}); };
    // The ground is level up to 55 units from the lane's middle and reaches full hills at 120.
    // Furniture is placed at height 0, so it must stay within or close to the level part; the
    // castle, at about 56, still does.
    Terrain terrain{biome, [=](Vector3 p) { return SmoothStep(55, 120, fromLane(p)) * (4 + Ridges(p * 0.5f) * 20); }};
    AddRangeFurniture(at);
    for (int i = 0; i < 12; ++i)
        AddPatch(at.At({-3 + 0.55f * float(i), 0.02f + 0.002f * float(i), 1 + 1.2f * float(i)}), 2.2f + Chance(i), biome.path, i);
    for (int i = 0; i < 260; ++i) {
        Vector3 p{Chance(i, 1) * 44 - 22, 0, Chance(i, 2) * 26 - 6};
        // The line x = 0.46 z - 3.5 follows the path patches above, which start at x -3, z 1 and
        // advance 0.55 by 1.2. Tufts within 3.2 units sideways of it are dropped, so moving the
        // path means changing this line too.
        if (std::abs(p.x + 3.5f - 0.46f * p.z) > 3.2f) AddTuft(at.At(p), biome, biome.GroundAt(p), i);
    }
    auto isWooded = [&](Vector3 p) {
        constexpr Vector3 castle{-19, 0, 55}, behindArcher{-24, 0, -8};  // in the result's close-up
        return fromLane(p) > 24 && Distance(p, castle) > 12 && Distance(p, behindArcher) > 8;
    };
    terrain.AddVegetation(at, {-70, -10, 130, 75}, 3.8f, 1.8f, isWooded);
    terrain.AddSurface(at, 1.8f, 22);
    for (int i = 0; i < 8; ++i) {
        // The angles run from 40 to 173 degrees. A yaw of 90 minus the angle points a cloud's +z
        // away from the origin, so its -z side faces the range.
        float angle = 40 + float(i) * 19;
        AddCloud(at.At(Stand(Around(angle, 150) + up * (34 + 12 * Chance(i)), 90 - angle, 3 + 2 * Chance(i, 1))), i);
    }
}

// The job is set after the lookup, so the figure is a ranged fighter whether the appearance comes
// from the model or from the random fallback.
MeshPtr MakeArcher() {
    auto appearance = AppearanceOfModel("h014").value_or(RandomHero("archer"));
    appearance.job = game::EJob::Ranged;
    return FigureMesh(appearance, FigureDetail::CloseUp);
}

Shared<Content> MakeArcheryMesh(const std::string& address, const Type*) {
    if (address == "archery_archer") return MakeArcher();
    // The first pair fixes the type for the whole list, so a further builder must also take just a
    // const MeshBuilder&.
    for (auto [name, add] : {std::pair{"archery_range", &AddArcheryRange},
                             {"archery_wheel", &AddArcheryWheel},
                             {"archery_target", &AddArcheryTarget},
                             {"archery_arrow", &AddArcheryArrow},
                             {"archery_bunting", &AddArcheryBunting}}) {
        if (address != name) continue;
        auto mesh = MakeShared<Mesh>();
        add(MeshBuilder(*mesh));
        return mesh;
    }
    return nullptr;
}

void PaintTargetIcon(const sprites::Brush& brush) {
    for (float ring = 0; Rgb color : {palette::white, targetRed, palette::white, targetRed, targetGold})
        brush.Disc(brush.Square(1 - 0.19f * ring++), ToColor(color), ToColor(color * 0.88f));
}

// Paints the sight twice, first wide and dark, then narrow and gold, so that the dark pass remains
// as an edge around the gold. Reversing the order would hide the gold.
void PaintSight(const sprites::Brush& brush) {
    float side = brush.Side();
    for (auto [color, width] : {std::pair{sprites::night.Faded(0.7f), 0.075f}, {ToColor(targetGold), 0.04f}}) {
        brush.Outline(brush.Square(0.72f + width), side, side * width, color);
        for (Vector2 along : {Vector2{1, 0}, {0, 1}, {-1, 0}, {0, -1}}) {
            // A tick is longer by 0.18 along its own direction. The gold one is 0.22 by 0.04 of
            // the side and is centred at 0.36, so it reaches from 0.25 to 0.47 and stays inside
            // the sprite.
            Vector2 size = Vector2{width + 0.18f * std::abs(along.x), width + 0.18f * std::abs(along.y)} * side;
            Vector2 corner = brush.area.Center() + along * (0.36f * side) - size / 2;
            brush.Box({corner.x, corner.y, size.x, size.y}, side * width / 2, color, color);
        }
        brush.Disc(brush.Square(width + 0.02f), color, color);
    }
}

Shared<Content> MakeArcherySprite(const std::string& address, const Type*) {
    if (address == "archery_target_icon") return sprites::Painted({64, 64}, PaintTargetIcon);
    return address == "archery_sight" ? sprites::Painted({180, 180}, PaintSight) : nullptr;
}

// Both registrations use the same pattern and differ in content type, which decides the maker that
// sees an address.
[[maybe_unused]] const bool archeryModelsAdded = AddPlaceholders(Mesh::rtContent, "archery_*", MakeArcheryMesh) &&
                                                 AddPlaceholders(Sprite::rtContent, "archery_*", MakeArcherySprite);

}  // namespace
}  // namespace rt::models
