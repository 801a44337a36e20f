// Helpers for small sprites that are painted from a few shapes at any size.
#pragma once
#include <functional>
#include <string_view>
#include "runtime/content/content.h"
#include "runtime/draw/painter.h"
#include "runtime/draw/sprite.h"

namespace rt::sprites {

// Paints into a rectangle and applies the image's tint to every color.
struct Brush {
    Painter& painter;
    Rect area;
    Color tint;

    float Side() const { return std::min(area.width, area.height); }
    // A centered square; sizes and offsets are fractions of Side().
    Rect Square(float size, Vector2 offset = {}) const;

    void Box(Rect rect, float radius, Color top, Color bottom, float border = 0, Color edge = {}) const;
    void Outline(Rect rect, float radius, float border, Color edge) const;
    void Disc(Rect rect, Color top, Color bottom, float border = 0, Color edge = {}) const;
    void Diamond(Rect rect, Color top, Color bottom) const;
    void Hexagon(Rect rect, Color top, Color bottom, float border = 0, Color edge = {}) const;
    void Glyph(std::string_view keyword, Rect rect, Color color, float weight = 0.11f) const;
    void Text(std::string_view text, Rect rect, Color top, Color bottom) const;  // the font size is the rectangle's height
};

SpritePtr Painted(Vector2 size, std::function<void(const Brush&)> paint);

// Registers `make`, a function from an address to a sprite, for the addresses that match the pattern.
template <auto make> bool AddSprites(const char* pattern) {
    return AddPlaceholders(Sprite::rtContent, pattern,
                           [](const std::string& address, const Type*) -> Shared<Content> { return make(address); });
}

struct Tone {
    Color light, main, dark;
};
const Tone& QualityTone(int quality);  // 0 (white) to 7 (rainbow); other values are white

// A white glyph on a disc. The border is a fraction of the side.
SpritePtr GlyphDisc(float side, const char* glyph, const Tone& tone, float border = 0.04f);

// The number in the last "_"-separated part of an address, or that many parts before it; 0 if it has no digits.
int NumberIn(std::string_view address, int fromEnd = 0);

inline constexpr Color ink = Color::Hex(0xFFFFFF), night = Color::Hex(0x0B1020);

}  // namespace rt::sprites
