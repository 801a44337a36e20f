/*
 * Fills a texture with a vertical gradient and adds the glow of three moving lights to each pixel.
 * The hash of the address sets phases and hues and the time sets the positions, so nothing is
 * remembered between calls and frames may be painted in any order.
 */
#include "runtime/media/stand_in_film.h"

#include "runtime/base/ordered_map.h"
#include "runtime/draw/texture.h"

namespace rt {
namespace {

struct Light {
    float x, y;
    Color color;
};

}  // namespace

void PaintStandInFilm(Texture& to, const std::string& address, double at) {
    constexpr unsigned hues[] = {0x4F7BD9, 0xF0A438, 0x7FE0B2, 0xB377E0, 0xE07F7F};
    std::uint32_t seed = HashOf(address);
    float width = float(to.width), height = float(to.height);
    Light lights[3];
    for (int i = 0; auto& light : lights) {
        float turn = float(at) * (0.25f + 0.1f * float(i)) + float(seed >> 4 * i & 15);
        // Steps of 2 through five hues give the three lights different colours.
        light = {width * (0.5f + 0.4f * std::sin(turn)), height * (0.5f + 0.35f * std::cos(1.3f * turn)),
                 Color::Hex(hues[(seed + unsigned(i) * 2) % std::size(hues)])};
        ++i;
    }
    Color top = Color::Hex(0x1D2742), bottom = Color::Hex(0x0F1527);
    auto* pixel = to.Change().data();
    for (int y = 0; y < to.height; ++y)
        for (int x = 0; x < to.width; ++x, pixel += 4) {
            Color c = Lerp(bottom, top, float(y) / height);
            for (auto& light : lights) {
                float dx = float(x) - light.x, dy = float(y) - light.y, reach = height * height * 0.12f;
                // At a light's centre glow is 0.45, which adds 0.2025 of its colour; where the
                // squared distance equals reach, a quarter of that is left.
                float glow = 0.45f * reach / (reach + dx * dx + dy * dy);
                c = {c.r + light.color.r * glow * glow, c.g + light.color.g * glow * glow, c.b + light.color.b * glow * glow};
            }
            pixel[0] = std::uint8_t(std::min(c.r, 1.f) * 255);
            pixel[1] = std::uint8_t(std::min(c.g, 1.f) * 255);
            pixel[2] = std::uint8_t(std::min(c.b, 1.f) * 255);
            pixel[3] = 255;
        }
}

}  // namespace rt
