// Smaller versions of an image, for when it is shown minified. They are computed here because software GL takes 100 ms to compile
// its own filter.
#pragma once
#include <cstdint>
#include <span>
#include <vector>
#include "runtime/draw/gl.h"

namespace rt {

// Halves the size of an RGBA image with a 2 x 2 box filter.
std::vector<std::uint8_t> Halve(std::span<const std::uint8_t> pixels, int& width, int& height);
// Writes a whole layer and its mipmaps.
void WriteMipmapped(unsigned texture, gl::Area to, std::span<const std::uint8_t> pixels);

}  // namespace rt
