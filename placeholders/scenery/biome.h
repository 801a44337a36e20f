// The palette and vegetation of a landscape. Every scenery generator takes one, so each scene exists in all five.
#pragma once
#include <string_view>
#include "placeholders/models/geometry.h"

namespace rt::models {

enum class Flora { Leafy, Arid, Snowy, Burnt };

struct Biome {
    const char* name;
    const char* lighting;  // address of its Lighting record
    Flora flora;
    Rgb ground, darkGround, lightGround, path, beach, soil, rock, peak;
    Rgb shallowWater, water, deepWater, foam;
    float waterGlow;      // 1 for lava
    Rgb pine, leaves[3];  // the first leaf color is the common one
    float treeDensity;

    Rgb GroundAt(Vector3 point) const;  // patches of the three ground colors
};

// Styles 1 to 5 are meadow, autumn, desert, snow and volcano; higher numbers repeat them, and 0 is the meadow.
const Biome& BiomeOfStyle(int style);
// The biome that an address names, such as "field_snow"; otherwise the one of its first number.
const Biome& BiomeOf(std::string_view address);

namespace palette {
constexpr Rgb wall = Hex(0xEDE4D6), wood = Hex(0x8D5C3C), stone = Hex(0xA59FB0), lamp = Hex(0xFFD873), white{1, 1, 1};
constexpr Rgb blue = Hex(0x3F7BE8), red = Hex(0xDC4A44), green = Hex(0x3FAE6A), purple = Hex(0x8E5BD6), tile = Hex(0xE0704A);
}  // namespace palette

constexpr Vector3 up{0, 1, 0};

}  // namespace rt::models
