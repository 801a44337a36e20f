// The sprites of the chicken burn game: the coop, and "ic_labchick_0S_C" for stage S of an egg in color C (a to c).
#include "placeholders/models/mesh_builder.h"
#include "placeholders/models/rendered_sprite.h"
#include "placeholders/sprites/painted.h"
#include "runtime/content/content.h"

namespace rt::models {
namespace {

// Renders the egg and chick sprites from small meshes built on demand, and paints the coop in two
// dimensions. MakeEggSprite turns the address into a stage and a color index, and EggSprite keeps
// both until Render assembles the matching mesh. The stage number is cast straight to this enum,
// so the values must match the addresses, and their order matters because Render compares stages
// with <=. The egg, its markings and its crack share one shell formula, so they keep fitting
// together if the shape changes.
enum class EggStage { Whole = 1, Cracked, Chick, Scorched, Feathers };

// The index is the address's last letter counted from a, and the array's size decides which
// letters are accepted. AddEgg ties the dots to index 1 and the stripes to index 2, so reordering
// the colors also moves the patterns.
constexpr Rgb eggColors[] = {Hex(0xFFF8EA), Hex(0xFF9CC2), Hex(0x6DB8FF)};
constexpr Rgb eggInk = Hex(0x3A2A30), beakColor = Hex(0xFFA824);

// The last factor makes the egg fuller below: the radius is about 0.80 at y -0.5 and 0.69 at 0.5.
// The max keeps the root from seeing a negative number, so a y beyond the tips gives radius 0.
float EggRadius(float y) { return 0.86f * std::sqrt(std::max(0.f, 1 - y * y)) * (1 - 0.15f * y); }

// A point on the shell; 0 degrees faces the camera.
Vector3 OnShell(float degrees, float y) { return Around(degrees - 90, EggRadius(y)) + Vector3(0, y, 0); }

// Each color has its own pattern, so that they differ by more than hue: plain, dotted, striped.
void AddEgg(const MeshBuilder& at, std::size_t color) {
    std::vector<Vector2> outline;
    // Equal steps of angle, not of height, place more of the 19 outline points near the tips,
    // where the radius changes fastest.
    for (float angle = -90; angle <= 90; angle += 10) outline.push_back({EggRadius(Sin(angle)), Sin(angle)});
    at.Glow({}, 0.3f).Paint(eggColors[color]).Lathe(outline, 28);
    auto pattern = at.Glow(Lerp(eggColors[color], Rgb{1, 1, 1}, 0.8f), 0.4f);
    // Pulling the centres in to 0.87 sinks most of each ball into the egg and leaves a low dot.
    // The angles stay between -52 and 48, on the side facing the camera.
    if (color == 1)
        for (auto [degrees, y] : {Vector2{-30, 0.5f}, {28, 0.3f}, {-8, -0.1f}, {-52, -0.2f}, {48, -0.3f}, {2, -0.62f}})
            pattern.Ball(OnShell(degrees, y) * 0.87f, 0.19f);
    // The extra 0.01 of radius lifts the bands off the shell, which would otherwise cover them.
    if (color == 2)
        for (float y : {-0.42f, 0.22f}) pattern.Lathe({{EggRadius(y) + 0.01f, y}, {EggRadius(y + 0.17f) + 0.01f, y + 0.17f}}, 28);
}

void AddCrack(const MeshBuilder& at) {
    // Odd corners are high and even ones low. The remainder of a negative odd number is -1, which
    // still counts as true, so the zigzag continues unbroken to the left of the middle. The factor
    // 1.03 holds the crack just outside the shell.
    auto corner = [](int i) { return OnShell(float(i) * 18, i % 2 ? 0.36f : 0.04f) * 1.03f; };
    for (int i = -5; i < 5; ++i) at.Glow(eggInk).Rod(corner(i), corner(i + 1), 0.05f);
    at.Glow(eggInk).Rod(corner(1), OnShell(8, 0.7f) * 1.03f, 0.04f);
}

// Both chicks share one body, and the flag changes the expression: scorched down is 72% of the way
// to dark brown, the head tufts spread wider and the beak is taller. Multiplying x by side mirrors
// the paired parts.
void AddChick(const MeshBuilder& at, Rgb down, bool scorched) {
    auto body = at.Glow({}, 0.3f).Paint(scorched ? Lerp(down, Hex(0x3C2C28), 0.72f) : down);
    body.Ball({0, -0.1f, 0}, {0.8f, 0.78f, 0.74f}, 10);
    for (float i : {-1, 0, 1})
        body.Tube({i * 0.08f, 0.55f, 0}, {i * 0.12f, 0.85f, 0}, {i * (scorched ? 0.5f : 0.32f), 1 - i * i * 0.1f, 0},
                  {0.1f, 0.11f, 0});
    for (float side : {-1, 1}) {
        // The roll lifts the wing tips of a scorched chick and lowers those of a healthy one; the
        // sign of side keeps left and right symmetric.
        body.At(Move({side * 0.8f, -0.1f, 0}) * Roll(side * (scorched ? 50 : -35))).Ball({}, {0.27f, 0.14f, 0.2f});
        at.Paint(beakColor).Ball({side * 0.27f, -0.87f, -0.3f}, {0.2f, 0.1f, 0.22f});
        Vector3 eye{side * 0.3f, 0.13f, -0.66f};
        // The eye colors swap with the state: a small dark eye with a white glint, or a large
        // white one with a dark pupil.
        at.Glow(scorched ? Rgb{1, 1, 1} : eggInk)
            .Ball(eye, scorched ? Vector3(0.2f, 0.22f, 0.08f) : Vector3(0.11f, 0.14f, 0.06f));
        at.Glow(scorched ? eggInk : Rgb{1, 1, 1}).Ball(eye + Vector3(-0.02f, 0.04f, -0.08f), 0.045f);
        if (!scorched) at.Glow(Hex(0xFF7A86)).Ball({side * 0.5f, -0.14f, -0.57f}, {0.12f, 0.08f, 0.04f});
    }
    at.Glow({}, 0.4f).Paint(beakColor).Ball({0, -0.1f, -0.76f}, {0.19f, scorched ? 0.2f : 0.12f, 0.18f});
}

// Seven steps of 51 degrees nearly close the circle. The jitter stays below 20 degrees, so
// neighbours keep at least 31 between them, and starting at 0.25 leaves the centre empty.
void AddFeathers(const MeshBuilder& at, Rgb color) {
    for (int i = 0; i < 7; ++i)
        at.At(Roll(float(i) * 51 + 20 * Chance(i)))
            .Glow({}, 0.3f)
            .Paint(color)
            .Tube({0.25f, 0, 0}, {0.6f, 0.25f, 0}, {1, 0.1f, 0}, {0.02f, 0.17f, 0.15f, 0}, {0, 0, 1}, 0.3f);
}

class EggSprite final : public RenderedSprite {
public:
    EggSprite(EggStage stage, std::size_t color)
        : RenderedSprite({150, 150}, stage == EggStage::Chick ? 2.5f : 1.5f), stage(stage), color(color) {}

private:
    // The view holds only a pointer to the local mesh, so RenderStage has to run before this
    // method returns. The unnamed float is ignored, so the picture does not depend on it.
    void Render(float, Texture& target) const override {
        Mesh mesh;
        MeshBuilder builder(mesh, 3);
        // The comparison covers both egg stages, and the crack is added over the whole egg
        // afterwards. A stage outside the enum still draws something: 0 gives a whole egg, 6 an
        // unscorched chick.
        if (stage <= EggStage::Cracked) AddEgg(builder, color);
        else if (stage == EggStage::Feathers) AddFeathers(builder, eggColors[color]);
        else AddChick(builder, eggColors[color], stage == EggStage::Scorched);
        if (stage == EggStage::Cracked) AddCrack(builder);
        StageView view = StudioView({0, 0, -8}, {}, 15.6f);
        view.meshes.push_back({.mesh = &mesh, .surface = {.shading = Shading::Toon}});
        RenderStage(view, target);
    }

    EggStage stage;
    std::size_t color;
};

Shared<Content> MakeEggSprite(const std::string& address, const Type*) {
    auto color = std::size_t(address.back() - 'a');
    // A character below 'a' gives a negative difference that wraps to a huge unsigned value, so
    // this one test rejects both sides of the range. For example, "ic_labchick_02_b" passes with
    // color 1 and gives a cracked, dotted egg.
    if (color >= std::size(eggColors)) return nullptr;
    return MakeShared<EggSprite>(EggStage(sprites::NumberIn(address, 1)), color);
}

// A wall of planks above a bed of straw, in a frame 30 units wide.
void PaintCoop(const sprites::Brush& brush) {
    constexpr int planks = 12, stalks = 130;
    brush.Box(brush.area, 30, Color::Hex(0xC08A52), Color::Hex(0x94602F), 4, Color::Hex(0xE8BC80));
    // 26 here and 4 more below add up to the frame's 30, and the dark box between them shows as a
    // border around the planks and in the gaps of 4 units between them.
    Rect wall = brush.area.Expanded(-26);
    brush.Box(wall, 12, Color::Hex(0x24160E), Color::Hex(0x24160E));
    wall = wall.Expanded(-4);
    for (int i = 0; i < planks; ++i) {
        float width = wall.width / planks, shade = 0.35f * Chance(i);
        Rect plank{wall.x + float(i) * width + 2, wall.y, width - 4, wall.height};
        brush.Box(plank, 6, Lerp(Color::Hex(0x3E2818), Color::Hex(0x54361E), shade),
                  Lerp(Color::Hex(0x6A4526), Color::Hex(0x8A5C30), shade));
        for (float y : {0.25f, 0.92f})
            brush.Disc({plank.Center().x - 5, wall.y + wall.height * y, 10, 10}, Color::Hex(0x9A7C58), Color::Hex(0x2C1C12));
    }
    brush.Box({wall.x, wall.y, wall.width, 36}, 8, Color::Hex(0xDCB050), Color::Hex(0xA87828));
    for (int i = 0; i < stalks; ++i) {
        Color straw = Lerp(Color::Hex(0xC8963A), Color::Hex(0xF8DA7C), Chance(i, 1));
        // Squaring the height crowds the stalks toward the bottom: 0.5 lifts one by 11 units, not
        // 22. The position is scaled by the width left over after the length, so no stalk sticks
        // out of the wall.
        float length = 50 + 70 * Chance(i, 2), height = Chance(i, 3);
        brush.Box({wall.x + (wall.width - length) * Chance(i, 4), wall.y + 16 + 44 * height * height, length, 6}, 3, straw,
                  straw);
    }
}

Shared<Content> MakeCoop(const std::string&, const Type*) { return sprites::Painted({1480, 920}, PaintCoop); }

[[maybe_unused]] const bool burnSpritesAdded = AddPlaceholders(Sprite::rtContent, "ic_labchick_*", MakeEggSprite) &&
                                               AddPlaceholders(Sprite::rtContent, "burn_coop", MakeCoop);

}  // namespace
}  // namespace rt::models
