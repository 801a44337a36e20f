#include "placeholders/sprites/painted.h"
#include <charconv>
#include "placeholders/images/icons.h"
#include "runtime/draw/text_layout.h"

namespace rt::sprites {
namespace {

class PaintedSprite : public Sprite {
public:
    explicit PaintedSprite(std::function<void(const Brush&)> paint) : paint(std::move(paint)) {}
    void Paint(Painter& painter, Rect to, Color tint) const override { paint({painter, to, tint}); }

private:
    std::function<void(const Brush&)> paint;
};

}  // namespace

Rect Brush::Square(float size, Vector2 offset) const {
    float side = Side() * size;
    Vector2 center = area.Center() + offset * Side();
    return {center.x - side / 2, center.y - side / 2, side, side};
}

void Brush::Box(Rect rect, float radius, Color top, Color bottom, float border, Color edge) const {
    painter.Box(rect, std::min({radius, rect.width / 2, rect.height / 2}), top * tint, bottom * tint, border, edge * tint);
}

void Brush::Outline(Rect rect, float radius, float border, Color edge) const {
    Box(rect, radius, edge.Faded(0), edge.Faded(0), border, edge);
}

void Brush::Disc(Rect rect, Color top, Color bottom, float border, Color edge) const {
    Box(rect, rect.width / 2, top, bottom, border, edge);
}

void Brush::Diamond(Rect rect, Color top, Color bottom) const {
    painter.RotatedBox(rect.Center(), rect.Size() * 0.74f, 45, rect.width * 0.08f, top * tint, bottom * tint);
}

void Brush::Hexagon(Rect rect, Color top, Color bottom, float border, Color edge) const {
    painter.Hexagon(rect.Center(), rect.width / 2, 1, top * tint, bottom * tint, border, edge * tint);
}

void Brush::Glyph(std::string_view keyword, Rect rect, Color color, float weight) const {
    if (auto* icon = FindIcon({std::string(keyword)})) PaintIcon(painter, *icon, rect, rect.width * weight, color * tint);
}

void Brush::Text(std::string_view text, Rect rect, Color top, Color bottom) const {
    TextStyle style{
        .size = std::round(rect.height), .color = top, .bottom = bottom, .shaded = true, .bold = true, .markup = false};
    auto layout = TextLayout::Make(text, style);
    painter.Text(*layout, rect.Center() + Vector2{-layout->size.x / 2, layout->size.y / 2}, tint);
}

SpritePtr Painted(Vector2 size, std::function<void(const Brush&)> paint) {
    auto sprite = MakeShared<PaintedSprite>(std::move(paint));
    sprite->size = size;
    return sprite;
}

const Tone& QualityTone(int quality) {
    constexpr auto tone = [](unsigned light, unsigned main, unsigned dark) {
        return Tone{Color::Hex(light), Color::Hex(main), Color::Hex(dark)};
    };
    static constexpr Tone tones[] = {tone(0xD5DAE8, 0x7F89A6, 0x2E3550), tone(0xA5F0BE, 0x35A968, 0x143F33),
                                     tone(0xA6DCFF, 0x3588DE, 0x162F63), tone(0xFFCB9C, 0xE57A32, 0x5A2A1C),
                                     tone(0xE6BBFF, 0x9C55DA, 0x351D66), tone(0xFFF0B0, 0xEDB23A, 0x664016),
                                     tone(0xFFB3A8, 0xDE4148, 0x59162A), tone(0xB4FFF3, 0xE672D0, 0x353C9E)};
    return tones[std::size_t(quality) < std::size(tones) ? quality : 0];
}

SpritePtr GlyphDisc(float side, const char* glyph, const Tone& tone, float border) {
    return Painted({side, side}, [=](const Brush& b) {
        b.Disc(b.Square(1), tone.main, tone.dark, b.Side() * border, tone.light);
        b.Glyph(glyph, b.Square(0.58f), ink);
    });
}

int NumberIn(std::string_view address, int fromEnd) {
    for (; fromEnd > 0; --fromEnd) address = address.substr(0, address.rfind('_'));
    address.remove_prefix(address.rfind('_') + 1);
    address.remove_prefix(std::min(address.find_first_of("0123456789"), address.size()));
    int number = 0;
    std::from_chars(address.data(), address.data() + address.size(), number);
    return number;
}

}  // namespace rt::sprites
