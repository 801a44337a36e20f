/*
 * Assembles buildings and props from a few primitives: turned profiles, boxes, rods, balls and
 * flat pillows. The builder passed in carries the placement, and a function derives moved, turned
 * or recolored builders from it for its parts. Larger pieces reuse smaller ones, as a castle is
 * made of towers and a tower carries a flag. Fences and bridges differ from the rest in that they
 * run between two given points.
 */
#include "placeholders/scenery/buildings.h"

#include "runtime/draw/stage/stage_view.h"

namespace rt::models {

using namespace palette;

namespace {

MeshBuilder Masonry(const MeshBuilder& at) { return at.Paint(wall * Rgb{0.72f, 0.7f, 0.76f}, wall).Facets(); }

}  // namespace

void AddFlag(const MeshBuilder& at, Rgb color, float height) {
    // The pole starts 0.3 below the origin, so a flag set on a sloping or pointed roof has its
    // foot inside it.
    at.Paint(wood).Rod(up * -0.3f, up * height, 0.045f);
    at.Glow(color, 0.5f)
        .At(up * height)
        .Pillow({{0, -0.55f}, {0.5f, -0.58f}, {1.05f, -0.5f}, {0.75f, -0.27f}, {1.05f, -0.02f}, {0.5f, -0.08f}, {0, 0}}, 0.08f);
}

// The profile runs from the buried foot up the shaft to an overhanging top. Its points stay in
// rising order only while height is above 1.05, since the shaft starts at 0.55 and ends at height
// - 0.5.
void AddTower(const MeshBuilder& at, Rgb roof, float r, float height, bool spire) {
    Masonry(at).Lathe({{r * 1.18f, -0.5f},
                       {r * 1.12f, 0.45f},
                       {r, 0.55f},
                       {r * 0.95f, height - 0.5f},
                       {r * 1.22f, height - 0.25f},
                       {r * 1.22f, height},
                       {0, height}},
                      10);
    // Five windows at two alternating heights. As five is odd, the first and the last are
    // neighbors at the same height.
    for (int i = 0; i < 5; ++i)
        at.Glow(lamp)
            .At(Yaw(float(i) * 72) * Move({0, height * (i % 2 ? 0.42f : 0.62f), r * 0.95f}))
            .Pillow({{-0.12f, 0}, {0.12f, 0}, {0.12f, 0.32f}, {0, 0.46f}, {-0.12f, 0.32f}}, 0.04f);
    if (spire) {
        at.Paint(roof * 0.8f, Lerp(roof, white, 0.2f))
            .Facets()
            .Lathe({{r * 1.42f, height - 0.05f}, {r * 0.7f, height + r * 1.1f}, {0, height + r * 2.9f}}, 10);
        // The foot is 0.2 r below the tip of the spire, so the pole grows out of the cone.
        AddFlag(at.At(Move(up * (height + r * 2.7f)) * Scale(0.7f)), lamp, 1.2f);
        return;
    }
    // This colored band is slightly wider than the shaft, and it ends before the masonry flares
    // out past it.
    at.Paint(roof).Facets().Lathe({{r * 1.02f, height - 0.8f}, {r * 1.06f, height - 0.42f}}, 10);
    for (int i = 0; i < 6; ++i) at.Paint(wall).At(Yaw(float(i) * 60)).Box({0, height, r * 1.02f}, {r * 0.62f, 0.35f, r * 0.3f});
    AddFlag(at.At(up * height), roof, 1.7f);
}

void AddCastle(const MeshBuilder& at, Rgb roof) {
    const std::vector<Vector2> arch{{-0.55f, 0}, {0.55f, 0}, {0.55f, 1}, {0.32f, 1.38f}, {0, 1.5f}, {-0.32f, 1.38f}, {-0.55f, 1}};
    // The box starts at -0.5 and is 2.6 high, so the wall top is at 2.1, where the battlements
    // begin.
    at.Paint(wall * 0.75f, wall).Box(up * -0.5f, {3.4f, 2.6f, 3.4f});
    for (int side = 0; side < 4; ++side) {
        auto face = at.At(Yaw(float(side) * 90));
        for (float x : {-0.62f, 0.f, 0.62f}) face.Paint(wall).Box({x, 2.1f, 1.58f}, {0.38f, 0.32f, 0.25f});
        // Corner towers alternate between 3.2 and 2.9, so diagonal pairs match.
        AddTower(at.At(Yaw(float(side) * 90).Point({1.7f, 0, 1.7f})), roof, 0.62f, side % 2 ? 2.9f : 3.2f, true);
        // Odd sides get a gate and even sides a banner, which puts equal faces opposite each
        // other. Both lie just outside the wall face at 1.7, as they would vanish inside it.
        if (side % 2) {
            face.Paint(wood).At(Vector3(0, 0, 1.72f)).Pillow(arch, 0.05f);
        } else {
            // Roll(180) hangs the gate's arch upside down to form a pointed banner. Up is
            // therefore down for its emblem: y = 0.7 lands at 1.9 - 0.7 * 0.8 = 1.34.
            auto banner = face.At(Move({0, 1.9f, 1.73f}) * Roll(180) * Scale(0.8f));
            banner.Paint(roof).Pillow(arch, 0.05f);
            banner.Glow(lamp, 0.6f).At(Vector3(0, 0.7f, 0.06f)).Pillow({{0, -0.36f}, {0.26f, 0}, {0, 0.36f}, {-0.26f, 0}}, 0.04f);
        }
    }
    AddTower(at, roof, 1.05f, 4.7f, true);
}

void AddHouse(const MeshBuilder& at, Rgb roof) {
    at.Paint(wall * 0.85f, wall).Box(up * -0.5f, {1.8f, 1.6f, 1.4f});
    // A profile turned with three sides is a triangular prism, and Roll lays it along x as a gable
    // roof. Roll is applied before Scale, so 0.62 flattens the height of the lying prism. Its
    // length of 2.2 overhangs the 1.8 wide walls by 0.2 at both ends.
    at.Paint(roof, roof)
        .Facets()
        .At(Move({0, 1.38f, 0}) * Scale({1, 0.62f, 1.1f}) * Roll(90))
        .Lathe({{0, -1.1f}, {1, -1.1f}, {1, 1.1f}, {0, 1.1f}}, 3);
    at.Paint(stone).Box({0.5f, 1.4f, 0.2f}, {0.3f, 0.8f, 0.3f});
    at.Paint(wood).Box({-0.35f, 0, -0.7f}, {0.4f, 0.75f, 0.08f});
    at.Glow(lamp).Box({0.4f, 0.4f, -0.7f}, {0.35f, 0.35f, 0.08f});
}

void AddWindmill(const MeshBuilder& at, Rgb roof) {
    Masonry(at).Lathe({{1, -0.5f}, {0.65f, 2.6f}}, 8);
    at.Paint(roof).Facets().Lathe({{0.9f, 2.55f}, {0, 3.6f}}, 8);
    at.Paint(wood).Rod({0, 2.5f, 0}, {0, 2.5f, -1.1f}, 0.12f);
    // The sails turn about a hub at height 2.5 and reach about 2.07 from it at their outer corner,
    // so they clear the ground at any angle.
    for (int i = 0; i < 4; ++i)
        at.Glow(wall, 0.5f)
            .At(Move({0, 2.5f, -1}) * Roll(25 + float(i) * 90))
            .Pillow({{0, 0}, {0.5f, 0.5f}, {0.55f, 2}, {0, 2}}, 0.05f);
}

void AddTent(const MeshBuilder& at, Rgb color) {
    at.Paint(wall).Facets().Lathe({{1.25f, -0.5f}, {1.15f, 1.1f}}, 8);
    at.Paint(color).Facets().Lathe({{1.36f, 0.85f}, {1.36f, 1.1f}, {0.5f, 1.7f}, {0, 2.5f}}, 8);
    at.Paint(wood * 0.6f).At(Vector3(0.2f, 0, -1.2f)).Pillow({{-0.4f, 0}, {0.4f, 0}, {0, 0.95f}}, 0.08f);
    // At 2.3 the foot of the flag is hidden in the roof, whose tip is at 2.5.
    AddFlag(at.At(Move(up * 2.3f) * Scale(0.6f)), lamp, 1.2f);
}

void AddRuin(const MeshBuilder& at, Rgb roof, float radius) {
    at.Paint(stone * 0.55f, stone * 0.75f).Facets(0.2f).Ball({}, {radius, 0.45f, radius}, 9, 0);
    // The number of wall pieces follows the radius: 1.8 gives 12, spaced 30 degrees apart. A
    // radius too small for one piece skips the loop, and with it the division by count.
    int count = int(radius * 7);
    for (int i = 0; i < count; ++i) {
        float angle = 360 * float(i) / float(count);
        // The height multiplies two chances, so low stumps are common and tall remains rare.
        at.Paint(wall * 0.55f, wall * 0.9f)
            .At(Yaw(angle) * Move({0, -0.3f, radius * 0.9f}) * Pitch(Chance(i, 2) * 16 - 8))
            .Box({}, {0.8f, 0.6f + Chance(i, 1) * Chance(i, 6) * radius * 1.2f, 0.45f});
        // Fallen blocks are scattered up to 1.3 radii from the middle, and every third one has the
        // color of the roof.
        at.Paint(i % 3 ? wall * 0.8f : roof * 0.8f)
            .At(Move(Around(angle * 3, radius * 1.3f * Chance(i, 3)) + up * 0.15f) * Yaw(angle) * Roll(Chance(i, 4) * 50))
            .Box({}, Vector3(0.6f, 0.35f, 0.45f) * (0.6f + 0.6f * Chance(i, 5)));
    }
    AddFlag(at.At(Roll(-24)), roof * 0.7f, 1 + radius * 0.6f);
}

void AddColumns(const MeshBuilder& at) {
    // The first element names std::pair so that the braces after it can be deduced. The third
    // column is broken off at 1.2 and stands free, as the beam spans only x from -1.5 to 1.5.
    for (auto [x, height] : {std::pair(-1.f, 2.6f), {1.f, 2.6f}, {2.7f, 1.2f}}) {
        at.Paint(wall * 0.8f).Box({x, -0.5f, 0}, {0.95f, 0.8f, 0.95f});
        Masonry(at).At(Vector3(x, 0, 0)).Lathe({{0.36f, 0.3f}, {0.3f, height}, {0, height + 0.1f}}, 7);
    }
    at.Paint(wall * 0.85f, wall).Box(up * 2.6f, {3, 0.42f, 0.85f});
}

void AddSupplies(const MeshBuilder& at) {
    auto planks = at.Paint(wood * 1.1f, wood * 1.55f);
    planks.Box({0, -0.2f, 0}, {0.8f, 0.95f, 0.8f});
    // Yaw turns about the builder's origin, so it moves this crate as well as turning it.
    planks.At(Yaw(25)).Box({0.85f, -0.2f, 0.1f}, {0.6f, 0.75f, 0.6f});
    // The lid is at 0.78, slightly below the rim at 0.8, which leaves a visible edge on the
    // barrel.
    at.Paint(wood * 0.9f, wood * 1.3f)
        .Facets()
        .At(Vector3(-0.8f, 0, -0.3f))
        .Lathe({{0.28f, -0.2f}, {0.38f, 0.35f}, {0.29f, 0.8f}, {0, 0.78f}}, 7);
}

void AddCampfire(const MeshBuilder& at) {
    for (float angle = 0; angle < 359; angle += 45) at.Paint(stone).Facets(0.3f).Ball(Around(angle, 0.6f), 0.2f, 4);
    at.Glow({}).Paint(Hex(0xFF6A20), Hex(0xFFE878)).Facets(0.1f).Lathe({{0.25f, 0}, {0.36f, 0.3f}, {0, 1}}, 5);
}

void AddBoat(const MeshBuilder& at, Rgb flag) {
    // Scaling x by 2.3 stretches a six-sided bowl into a hull. The deck at 0.5 lies a little below
    // the rim at 0.55.
    at.Paint(wood, wood * 1.5f).Facets().At(Scale({2.3f, 1, 1})).Lathe({{0.45f, 0}, {0.72f, 0.55f}, {0, 0.5f}}, 6);
    at.Glow(wall, 0.6f).Pillow({{-1, 0.85f}, {1.1f, 0.85f}, {0.1f, 3}}, 0.25f);
    AddFlag(at.At(Move(up * 2.6f) * Scale(0.6f)), flag, 1.4f);
}

void AddFence(const MeshBuilder& builder, Vector3 from, Vector3 to) {
    auto timber = builder.Paint(wood * 1.1f, wood * 1.5f);
    // Rounding down keeps posts at least 1.2 apart on longer fences: a distance of 5 gives 4 spans
    // and 5 posts, 1.25 apart. The minimum of 1 gives a short fence both end posts and avoids
    // dividing by 0.
    int spans = std::max(1, int(Distance(from, to) / 1.2f));
    for (int i = 0; i <= spans; ++i) timber.Box(Lerp(from, to, float(i) / float(spans)) - up * 0.5f, {0.16f, 1.4f, 0.16f});
    // Rails are straight between the end points, so a fence does not follow a dip or bump in
    // between.
    for (float height : {0.35f, 0.7f}) timber.Rod(from + up * height, to + up * height, 0.06f);
}

void AddBridge(const MeshBuilder& builder, Vector3 from, Vector3 to) {
    // Planks are 0.42 deep and, from two planks' length on, at least 0.45 apart, so gaps remain. A
    // distance of 5 gives 11 planks.
    int planks = std::max(2, int(Distance(from, to) / 0.45f));
    // A half sine lifts the walkway by 0.4 in the middle and by nothing at the ends, so it meets
    // both banks.
    auto along = [&](int i) {
        float t = float(i) / float(planks);
        return Lerp(from, to, t) + up * (Sin(t * 180) * 0.4f);
    };
    for (int i = 0; i < planks; ++i) {
        // Aiming at the next point tilts the plank and its railing along the arch. The last index
        // asks for along(planks), which is exactly the far end.
        auto plank = builder.At(LookingAt(along(i), along(i + 1))).Paint(wood * (i % 2 ? 1.3f : 1.5f));
        plank.Box({}, {1.9f, 0.14f, 0.42f});
        for (float x : {-0.9f, 0.9f}) {
            plank.Box({x, 0.55f, 0}, {0.1f, 0.1f, 0.5f});
            // Posts under every third plank start 1.4 below it and end at 0.75, just above the
            // railing.
            if (i % 3 == 0) plank.Box({x, -1.4f, 0}, {0.16f, 2.15f, 0.16f});
        }
    }
}

}  // namespace rt::models
