// Letters and small pictures share one texture, so that a whole screen can be drawn at once. What has not been shown for
// the longest time makes room for others.
#pragma once
#include "runtime/draw/font_face.h"
#include "runtime/draw/texture.h"

namespace rt::atlas {

struct Place {
    std::uint16_t x, y, width, height;  // in pixels
    std::int16_t left, top;             // of a letter: from the pen to its upper left corner
    std::uint16_t part[4];              // as a quad has it
    std::uint8_t layer;
};
constexpr int layerSize = 1032;  // four of the largest pictures side by side, with their rims

// Both only where drawing is possible. The place is good until the next frame.
// Sizes are quarters of a pixel, and so is the shift to the right.
const Place& Glyph(const FontFace& face, std::uint32_t glyph, int quarters, int shift, bool thicker);
const Place* Picture(const Texture& texture, const Texture::Part& part);  // none if it is too large

unsigned OnCard();
void NextFrame();

}  // namespace rt::atlas
