#include "runtime/draw/mipmaps.h"

namespace rt {

std::vector<std::uint8_t> Halve(std::span<const std::uint8_t> pixels, int& width, int& height) {
    int across = width > 1 ? 4 : 0, down = height > 1 ? width * 4 : 0, row = width * 4;
    width = std::max(width / 2, 1);
    height = std::max(height / 2, 1);
    std::vector<std::uint8_t> half(std::size_t(width * height) * 4);
    auto* to = half.data();
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            auto* from = &pixels[std::size_t(y * 2 * row + x * 8)];
            for (int k = 0; k < 4; ++k, ++from)
                *to++ = std::uint8_t((from[0] + from[across] + from[down] + from[across + down] + 2) / 4);
        }
    return half;
}

void WriteMipmapped(unsigned texture, gl::Area to, std::span<const std::uint8_t> pixels) {
    gl::Write(texture, to, pixels.data());
    std::vector<std::uint8_t> half;
    while (to.width > 1 || to.height > 1) {
        half = Halve(pixels, to.width, to.height);
        pixels = half;
        ++to.level;
        gl::Write(texture, to, pixels.data());
    }
}

}  // namespace rt
