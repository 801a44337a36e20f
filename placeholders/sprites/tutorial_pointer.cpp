// The tutorial's pointing hand, and the ripple under its fingertip.
#include "placeholders/sprites/painted.h"
#include "runtime/content/content.h"

namespace rt::sprites {
namespace {

// A capsule; its center and size are fractions of the sprite's side.
struct HandPart {
    Vector2 center, size;
    float degrees = 0;
};

// A white glove whose index finger points up.
void PaintHand(const Brush& brush) {
    constexpr HandPart glove[] = {{{0.27f, -0.04f}, {0.12f, 0.26f}}, {{0.15f, 0}, {0.13f, 0.28f}},
                                  {{0.03f, 0.03f}, {0.13f, 0.3f}},   {{-0.22f, -0.13f}, {0.13f, 0.32f}, 38},
                                  {{-0.1f, 0.17f}, {0.14f, 0.58f}},  {{0.075f, -0.17f}, {0.5f, 0.34f}}};
    constexpr HandPart creases[] = {
        {{-0.033f, 0.06f}, {0.014f, 0.13f}}, {{0.09f, 0.04f}, {0.014f, 0.13f}}, {{0.213f, 0.01f}, {0.014f, 0.12f}}};
    constexpr HandPart cuff{{0.075f, -0.38f}, {0.44f, 0.12f}};
    constexpr Color outline = Color::Hex(0x2A1E3C);
    auto paint = [&](const HandPart& part, float grow, Color top, Color bottom) {
        Vector2 size = (part.size + Vector2{grow, grow}) * brush.Side();
        brush.painter.RotatedBox(brush.area.Center() + part.center * brush.Side(), size, part.degrees,
                                 std::min(size.x, size.y) / 2, top * brush.tint, bottom * brush.tint);
    };
    for (auto& part : glove) paint(part, 0.06f, outline, outline);
    for (auto& part : glove) paint(part, 0, ink, ink);
    for (auto& part : creases) paint(part, 0, outline, Color::Hex(0xB9B4CC));
    paint(cuff, 0.06f, outline, outline);
    paint(cuff, 0, Color::Hex(0xFFE08A), Color::Hex(0xF0A52C));
}

void PaintRipple(const Brush& brush) {
    brush.painter.Ring(brush.area.Center(), brush.Side() * 0.46f, brush.Side() * 0.04f, brush.tint);
}

template <auto paint> Shared<Content> MakePointerSprite(const std::string&, const Type*) { return Painted({144, 144}, paint); }

[[maybe_unused]] const bool pointerAdded = AddPlaceholders(Sprite::rtContent, "tutorial_hand", MakePointerSprite<PaintHand>) &&
                                           AddPlaceholders(Sprite::rtContent, "tutorial_ripple", MakePointerSprite<PaintRipple>);

}  // namespace
}  // namespace rt::sprites
