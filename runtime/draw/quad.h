// The instance data of the 2D renderer: one shape, glyph or image.
#pragma once
#include <bit>
#include <cstdint>

namespace rt {

// Positions and lengths are in pixels of the target, from its lower left corner.
struct Quad {
    enum Kind : std::uint8_t { Shape, Hexagon, Glyph, Image };
    struct Byte4 {
        std::uint8_t r, g, b, a;
        friend bool operator==(const Byte4&, const Byte4&) = default;
    };

    float x, y, halfWidth, halfHeight;  // center and half size
    std::int16_t right[2], up[2];       // local axes, normalized to 32767
    // In sixteenths of a pixel. A radial fill stores its extent and start angle in the last two.
    std::uint16_t radius, border, softness;
    Kind kind;
    std::uint8_t layer;       // texture array layer
    Byte4 top, bottom, edge;  // images: `top` is the tint, `bottom.r` the desaturation
    std::uint16_t part[4];    // texture coordinates: left, bottom, right, top
    std::int16_t clip[4];
};
static_assert(sizeof(Quad) == 60);

// The pixels from (left, bottom) up to but excluding (right, top).
struct PixelBox {
    int left, bottom, right, top;
    int Area() const { return (right - left) * (top - bottom); }
    bool Overlaps(const PixelBox& o) const { return left < o.right && o.left < right && bottom < o.top && o.bottom < top; }
    bool Contains(const PixelBox& o) const { return left <= o.left && bottom <= o.bottom && right >= o.right && top >= o.top; }
};

inline std::uint64_t MixHash(std::uint64_t hash, std::uint64_t value) {
    return (std::rotl(hash, 23) ^ value) * 0x9E3779B97F4A7C15u;
}

// What IncrementalImage needs to know of a painted quad.
struct QuadLook {
    std::uint64_t hash;  // also of the contents of its texture
    PixelBox bounds;     // contains all pixels that the quad may change
    PixelBox cover;      // on these pixels, nothing below the quad shows through
};

}  // namespace rt
