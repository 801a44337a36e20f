// The meshes of the chicken race: the course with its stands and podium, and the spectators.
#include "placeholders/figures/figure.h"
#include "placeholders/scenery/buildings.h"
#include "placeholders/scenery/nature.h"
#include "placeholders/scenery/terrain.h"
#include "runtime/content/content.h"

namespace rt::models {
namespace {

// The ground is at y = 0. These values must match the layout "race_course".
constexpr float startLine = -13.5f, goalLine = 14.5f, laneWidth = 1.9f, trackEdge = 2 * laneWidth;
// The track runs along x for 34 units, with 2.1 before the start and 3.9 behind the goal. Its four
// lanes lie side by side in z, from -3.8 to 3.8.
constexpr float trackBegin = -15.6f, trackEnd = 18.4f;
constexpr Vector3 podiumCenter{24, 0, 3};
constexpr Rgb festiveColors[] = {palette::red, Hex(0xFFC83C), palette::blue, palette::green, Hex(0xF58AB8)};

// Wraps around, so callers can pass a running count: 7 gives the same blue as 2.
Rgb Festive(int i) { return festiveColors[std::size_t(i) % std::size(festiveColors)]; }

float DistanceFromCourse(Vector3 p) {
    // Zero inside the rectangle from x = -22 to 30 and z = -11 to 11, and outside it the distance
    // to the nearest edge. At x = 34, z = 14 that is hypot(4, 3) = 5.
    return std::hypot(std::max(std::abs(p.x - 4) - 26, 0.f), std::max(std::abs(p.z) - 11, 0.f));
}

float CourseHeight(Vector3 p) {
    float away = DistanceFromCourse(p);
    // The ground is level until 3 units from the course, then hills fade in up to 18, and ridges
    // from 26 to 70. The level part lies at -0.06, below the lowest layer of the track, so it does
    // not show through the sand.
    return -0.06f + SmoothStep(3, 18, away) * Noise(p, 9) * 2.6f + SmoothStep(26, 70, away) * Ridges(p * 0.55f) * 17;
}

// The y and height of `area` are z and depth here. Both triangles are wound to face up. As
// Triangle ignores the placement, the rectangle has to be given in mesh space.
void AddGroundRect(const MeshBuilder& builder, Rect area, float height, Rgb color) {
    float x = area.x, z = area.y, right = x + area.width, back = z + area.height;
    builder.Triangle({x, height, z}, {x, height, back}, {right, height, back}, color, color, color);
    builder.Triangle({x, height, z}, {right, height, back}, {right, height, z}, color, color, color);
}

void AddTrack(const MeshBuilder& builder) {
    constexpr Rgb sand = Hex(0xE2B67A), chalk = Hex(0xFFF8EC);
    constexpr int stretches = 17;
    constexpr float length = trackEnd - trackBegin, stretch = length / stretches;
    // The layers of the track are stacked by small steps so that they do not flicker against each
    // other: sand at -0.03, patches at -0.022, lane lines at -0.015, the starting line at -0.01
    // and the goal at -0.005.
    for (int lane = 0; lane < 4; ++lane)
        for (int i = 0; i < stretches; ++i) {
            Rect area{trackBegin + stretch * float(i), laneWidth * float(lane) - trackEdge, stretch, laneWidth};
            AddGroundRect(builder, area, -0.03f, sand * ((lane % 2 ? 0.93f : 1) + 0.045f * float(i % 2)));
        }
    for (int line = 0; line <= 4; ++line)
        AddGroundRect(builder, {trackBegin, laneWidth * float(line) - trackEdge - 0.05f, length, 0.1f}, -0.015f, chalk);
    AddGroundRect(builder, {startLine + 0.7f, -trackEdge, 0.22f, 2 * trackEdge}, -0.01f, chalk);

    // Sixteen squares of 0.475 span the track's width of 7.6. The middle one of the three rows
    // begins at the goal line.
    constexpr float square = laneWidth / 4;
    for (int row = 0; row < 3; ++row)
        for (int i = 0; i < 16; ++i)
            AddGroundRect(builder, {goalLine + square * float(row - 1), square * float(i) - trackEdge, square, square}, -0.005f,
                          (row + i) % 2 ? chalk : Hex(0x343050));
    for (int i = 0; i < 60; ++i) {
        // Patches stay between x = -12 and 13, clear of the starting line and the goal, and 0.3
        // inside the outer lanes.
        Vector3 at{startLine + 1.5f + 25 * Chance(i, 1), -0.022f, (Chance(i, 2) - 0.5f) * (2 * trackEdge - 0.6f)};
        AddPatch(builder.At(at), 0.06f + 0.1f * Chance(i, 3), sand * 0.84f, i, 6);
    }
}

// A sagging string of pennants.
void AddBunting(const MeshBuilder& builder, Vector3 from, Vector3 to) {
    // This is the control point of the curve, so the string itself hangs down half as far, 0.35 in
    // the middle.
    Vector3 sag = Lerp(from, to, 0.5f) - up * 0.7f, along = (to - from).Normalized();
    // The six equal radii are there for the bend: Tube makes at least one segment between
    // neighbors, while two radii would give a straight rod.
    builder.Paint(palette::white).Tube(from, sag, to, {0.02f, 0.02f, 0.02f, 0.02f, 0.02f, 0.02f});
    // One pennant per 0.55 units, centered in its share of the curve. A gate 8.2 wide gets 14.
    int count = int(Distance(from, to) / 0.55f);
    for (int i = 0; i < count; ++i)
        builder.Glow(Festive(i), 0.5f)
            .At(Move(Bezier(from, sag, to, (float(i) + 0.5f) / float(count))) * AffineTransform{along, up, Cross(along, up)})
            .Pillow({{-0.2f, 0}, {0, -0.46f}, {0.2f, 0}}, 0.03f);
}

void AddPole(const MeshBuilder& at, Rgb color, float height) {
    constexpr int stripes = 6;
    // The stripes start 0.1 below the ground, so the pole ends 0.1 below `height`, where the ball
    // hides its open top.
    for (int i = 0; i < stripes; ++i)
        at.Paint(i % 2 ? palette::white : color)
            .Lathe({{0.11f, height * float(i) / stripes - 0.1f}, {0.11f, height * float(i + 1) / stripes - 0.1f}}, 6);
    at.Metal(palette::lamp).Ball(up * height, 0.2f);
}

void AddGate(const MeshBuilder& builder, Vector3 left, Vector3 right, Rgb color, float height) {
    AddPole(builder.At(left), color, height);
    AddPole(builder.At(right), color, height);
    AddBunting(builder, left + up * (height - 0.2f), right + up * (height - 0.2f));
}

void AddHayBale(const MeshBuilder& at) {
    at.Paint(Hex(0xD9A93C), Hex(0xF6D468)).Box(up * -0.1f, {1.15f, 0.6f, 0.65f});
    // The straps are slightly taller and deeper than the bale, so they stand out from its surface.
    for (float x : {-0.3f, 0.3f}) at.Paint(palette::wood).Box({x, -0.1f, 0}, {0.05f, 0.615f, 0.68f});
}

void AddStartingStalls(const MeshBuilder& builder) {
    // Five fences enclose four lanes, so the last pass adds no bale. The first fence is at z =
    // -3.8, and its bale is in the middle of the lane, at -2.85.
    for (int line = 0; line <= 4; ++line) {
        float z = laneWidth * float(line) - trackEdge;
        AddFence(builder, {trackBegin, 0, z}, {startLine - 0.5f, 0, z});
        if (line < 4) AddHayBale(builder.At(Stand({trackBegin - 0.3f, 0, z + laneWidth / 2}, 90, 1.3f)));
    }
    AddGate(builder, {trackBegin, 0, -trackEdge - 0.3f}, {trackBegin, 0, trackEdge + 0.3f}, palette::blue, 3.1f);
}

// Two steps for spectators, in front of a striped awning.
void AddGrandstand(const MeshBuilder& at, Rgb color) {
    at.Paint(palette::wood * 1.2f, palette::wood * 1.55f).Box({0, -0.1f, 0}, {7.6f, 0.5f, 1.3f});
    // The steps are 1.3 deep and 1.3 apart, so they touch. Starting at -0.1, their tops are at 0.4
    // and 0.95.
    at.Paint(palette::wood * 1.1f, palette::wood * 1.4f).Box({0, -0.1f, 1.3f}, {7.6f, 1.05f, 1.3f});
    for (int i = 0; i < 8; ++i) {
        // Eight stripes of 0.95 fill the stand's width of 7.6, with centers from -3.325 to 3.325.
        auto stripe = at.At({0.95f * float(i) - 3.325f, 0, 2.05f}).Paint(i % 2 ? palette::white : color);
        stripe.Box({}, {0.95f, 2.9f, 0.1f});
        stripe.At(Move({0, 2.9f, -0.2f}) * Pitch(-16)).Box({}, {0.95f, 0.08f, 0.9f});
    }
    for (float x : {-3.9f, 3.9f}) AddFlag(at.At({x, 0, 2}), color, 4);
}

void AddPodium(const MeshBuilder& at) {
    constexpr struct {
        float x, height;
        Rgb color;
    } steps[] = {{0, 1.2f, Hex(0xFFC83C)}, {-1.9f, 0.8f, Hex(0xC4D0E8)}, {1.9f, 0.45f, Hex(0xDC8C54)}};
    at.At({0.7f, 0, 0}).Paint(palette::red * 0.8f, palette::red).Facets().Lathe({{4.6f, -0.1f}, {4.5f, -0.01f}, {0, -0.01f}}, 20);
    for (auto& [x, height, color] : steps) {
        // The block ends at height - 0.12, inside the colored slab that begins at height - 0.14.
        // This leaves no gap, and the top of the slab is exactly at `height`.
        at.Paint(palette::wall).Box({x, -0.1f, 0}, {1.8f, height - 0.02f, 1.7f});
        at.Glow(color, 0.35f).Box({x, height - 0.14f, 0}, {1.9f, 0.14f, 1.8f});
    }
    AddGate(at, {-3.8f, 0, 2.4f}, {5.2f, 0, 2.4f}, palette::red, 4.3f);
}

void AddFairground(const MeshBuilder& builder, const Terrain& terrain) {
    // Stands a shape on the terrain at x, z, so that it follows the hills outside the level
    // course.
    auto site = [&](float x, float z, float yaw, float size) { return builder.At(Stand(terrain.Ground({x, 0, z}), yaw, size)); };
    for (int i = 0; i < 3; ++i) {
        float x = 11 * float(i) - 10;
        AddGrandstand(site(x, 6.2f, 0, 1), festiveColors[i ? i + 1 : 0]);
        AddTent(site(x + 5.5f, 9.5f, 10, 1.15f), Festive(i + 1));
        AddSupplies(site(x + 5.5f, 6.2f, 40 * float(i), 0.8f));
    }
    AddFence(builder, {trackBegin, -0.2f, trackEdge + 0.7f}, {trackEnd, -0.2f, trackEdge + 0.7f});
    for (int i = 0; i < 12; ++i) AddHayBale(site(trackBegin + 1 + 2.9f * float(i), -trackEdge - 0.9f, Chance(i) * 24 - 12, 0.8f));
    AddWindmill(site(-26, 5, -80, 1.4f), palette::tile);
    AddHouse(site(-21.5f, -3, -95, 1.3f), palette::red);
    AddHouse(site(-19.5f, 8.5f, -50, 1.2f), palette::tile);
    AddTent(site(19, 9.5f, -10, 1.3f), palette::blue);
    AddTent(site(30.5f, 9, 20, 1.3f), palette::green);
    AddCastle(site(24, 34, 90, 1.7f), palette::red);
}

Shared<Content> MakeRaceCourse(const std::string&, const Type*) {
    auto mesh = MakeShared<Mesh>();
    MeshBuilder builder(*mesh);
    auto& biome = BiomeOf("meadow");
    Terrain terrain{biome, CourseHeight};
    AddTrack(builder);
    AddStartingStalls(builder);
    AddGate(builder, {goalLine, 0, -trackEdge - 0.3f}, {goalLine, 0, trackEdge + 0.3f}, palette::red, 3.6f);
    AddPodium(builder.At(podiumCenter));
    AddFairground(builder, terrain);

    // Vegetation stays off the course and clear of the castle and the windmill. The strip up to z
    // = -8 is left bare, except beyond x = -22. If a landmark is moved, its circle here has to
    // move too.
    terrain.AddVegetation(builder, {-50, -16, 104, 58}, 3.1f, 1.2f, [](Vector3 p) {
        bool hidesLandmark = std::hypot(p.x - 24, p.z - 31) < 8 || std::hypot(p.x + 26, p.z - 5) < 3.5f;
        return DistanceFromCourse(p) > 1 && !hidesLandmark && (p.z > -8 || p.x < -22);
    });
    // Tufts fill the level middle that the vegetation leaves out. They keep 0.4 from the track and
    // 5.5 from the podium's center, which covers its disc: that reaches 0.7 + 4.6 = 5.3. The fixed
    // seeds repeat the same layout in each build.
    for (int i = 0; i < 420; ++i) {
        Vector3 p = terrain.Ground({Chance(i, 1) * 60 - 24, 0, Chance(i, 2) * 24 - 11});
        bool isOnTrack = std::abs(p.z) < trackEdge + 0.4f && p.x > trackBegin - 0.4f && p.x < trackEnd + 0.4f;
        if (!isOnTrack && Distance(p, podiumCenter) > 5.5f) AddTuft(builder.At(p), biome, biome.GroundAt(p), i);
    }
    terrain.AddSurface(builder, 1.7f, 26);
    AddCloudRing(builder, 24, 12);
    return mesh;
}

// Plays another rig's clips at its own pace, so that a crowd does not move in step.
class OffbeatRig final : public Rig {
public:
    OffbeatRig(Shared<const Rig> rig, float offset) : rig(std::move(rig)), offset(offset) {}
    std::size_t JointCount() const override { return rig->JointCount(); }
    void Pose(std::string_view clip, float seconds, std::span<AffineTransform> joints) const override {
        // The offset both slows the clip and shifts its start. With 0.5, second 10 shows the pose
        // of 10 * 0.85 + 0.5 = 9.
        rig->Pose(clip, seconds * (0.7f + 0.3f * offset) + offset, joints);
    }

private:
    Shared<const Rig> rig;
    float offset;  // 0 to 1
};

Shared<Content> MakeSpectator(const std::string& address, const Type*) {
    // Copied because the next line replaces the rig, which must not affect other users of the
    // figure's mesh.
    auto mesh = MakeShared<Mesh>(*FigureMesh(RandomHero(address), FigureDetail::Battle));
    // The wrapper takes hold of the old rig before the assignment replaces it. As the pace comes
    // from a hash of the address, spectators with different addresses usually move differently.
    mesh->rig = MakeShared<OffbeatRig>(mesh->rig, Chance(int(HashOf(address))));
    return mesh;
}

// "race_ground" names a single mesh, while the part after "race_spectator_" is free and serves to
// vary the spectator. The second registration depends on the first returning true.
[[maybe_unused]] const bool raceMeshesAdded = AddPlaceholders(Mesh::rtContent, "race_ground", MakeRaceCourse) &&
                                              AddPlaceholders(Mesh::rtContent, "race_spectator_*", MakeSpectator);

}  // namespace
}  // namespace rt::models
