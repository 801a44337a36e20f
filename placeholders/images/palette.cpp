#include "placeholders/images/palette.h"

namespace rt {
namespace {

std::uint32_t Mix(std::uint32_t h) {
    h = (h ^ h >> 15) * 0x2c1b3c6du;
    h = (h ^ h >> 12) * 0x297a2d39u;
    return h ^ h >> 15;
}

Color FromHue(float hue, float saturation, float light) {
    float span = saturation * std::min(light, 1 - light);
    auto channel = [&](float offset) {
        float k = std::fmod(offset + hue * 12, 12.f);
        return light - span * std::max(-1.f, std::min({k - 3, 9 - k, 1.f}));
    };
    return {channel(0), channel(8), channel(4)};
}

}  // namespace

Seed::Seed(std::string_view address) : bits(2166136261u) {
    for (unsigned char c : address) bits = (bits ^ c) * 16777619u;
}

int Seed::Pick(int trait, int choices) const {
    return int(Mix(bits + std::uint32_t(trait) * 0x9E3779B9u) % std::uint32_t(choices));
}

Color Hue(const Seed& seed, float light) {
    struct {
        float hue, saturation;
    } static constexpr hues[] = {{.58f, .46f}, {.62f, .40f}, {.52f, .42f}, {.46f, .36f}, {.10f, .52f},
                                 {.06f, .48f}, {.99f, .42f}, {.92f, .34f}, {.78f, .32f}, {.70f, .38f}};
    auto& chosen = hues[seed.Pick(0, std::size(hues))];
    return FromHue(chosen.hue, chosen.saturation, light);
}

}  // namespace rt
