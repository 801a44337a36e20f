// Shared by the placeholder images: a seed derived from the address, and a color palette.
#pragma once
#include <cstdint>
#include <string_view>
#include "runtime/base/math.h"

namespace rt {

// Derives many independent choices from one address.
class Seed {
public:
    explicit Seed(std::string_view address);
    int Pick(int trait, int choices) const;  // 0 to choices - 1
    float Part(int trait) const { return float(Pick(trait, 1001)) / 1000; }

private:
    std::uint32_t bits;
};

// One of ten hues that suit the dark background, chosen by the seed; lightness from 0 to 1.
Color Hue(const Seed& seed, float light);

inline Color Darker(Color c, float by) { return Lerp(c, Color::Hex(0x0B1122, c.a), by); }

}  // namespace rt
