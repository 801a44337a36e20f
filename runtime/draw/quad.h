// The one thing that is ever drawn, thousands of times in a single call: a shape, a letter or a picture.
#pragma once
#include <cstdint>

namespace rt {

// Places and lengths are pixels of the target, from its lower left corner.
struct Quad {
    enum Kind : std::uint8_t { Shape, Hexagon, Glyph, Picture };
    struct Byte4 {
        std::uint8_t r, g, b, a;
        friend bool operator==(const Byte4&, const Byte4&) = default;
    };

    float x, y, halfWidth, halfHeight;  // around its middle
    std::int16_t right[2], up[2];       // its own directions, 32767 long
    // In sixteenths of a pixel. A picture that shows a sector only has its size and its beginning in the last two.
    std::uint16_t radius, border, softness;
    Kind kind;
    std::uint8_t layer;       // of the texture
    Byte4 top, bottom, edge;  // of a picture: the tint; how grey it is
    std::uint16_t part[4];    // of the texture: left, bottom, right, top
    std::int16_t clip[4];
};
static_assert(sizeof(Quad) == 60);

}  // namespace rt
