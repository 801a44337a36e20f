// A shared texture array for glyphs and small images, so that a whole screen renders in one draw call. When it is full,
// the least recently used layer is evicted.
#pragma once
#include "runtime/draw/font_face.h"
#include "runtime/draw/texture.h"

namespace rt::atlas {

struct Slot {
    std::uint16_t x, y, width, height;  // in pixels
    std::int16_t left, top;             // glyphs only: offset from the pen to the upper left corner
    std::uint16_t part[4];              // texture coordinates, in the format of Quad::part
    std::uint8_t layer;
};
constexpr int layerSize = 1032;  // four of the largest images side by side, with padding

// Both functions need a GL context. The result is valid until the next frame.
// The size and the subpixel shift are in quarter pixels.
const Slot& Glyph(const FontFace& face, std::uint32_t glyph, int quarters, int shift, bool thicker);
const Slot* Image(const Texture& texture, const Texture::Part& part);  // null if it is too large

unsigned GlTexture();
std::uint64_t Evictions();  // grows when a slot may get other contents
void NextFrame();

}  // namespace rt::atlas
