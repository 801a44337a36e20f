/*
 * Holds the table of biomes and finds an entry by style number or by address. An address is
 * searched for a biome name first, and its first number counts only when no name is found. The
 * results are references into a constant table, so callers may keep them.
 */
#include "placeholders/scenery/biome.h"

#include <charconv>

namespace rt::models {
namespace {

// clang-format off
constexpr Biome biomes[] = {
    {"meadow", "light_day", Flora::Leafy,
     Hex(0x8CC653), Hex(0x55A552), Hex(0xBCD566), Hex(0xDCC582), Hex(0xEBD39A), Hex(0xB0805A), Hex(0xA59FB0), Hex(0xFFFFFF),
     Hex(0x8CE6D8), Hex(0x3FB4D6), Hex(0x2F7FCB), Hex(0xF0FFFF), 0.5f,
     Hex(0x3A9462), {Hex(0x74C050), Hex(0xFFB0C8), Hex(0xF7B045)}, 0.85f},
    {"autumn", "light_evening", Flora::Leafy,
     Hex(0xA8C468), Hex(0x7CAC60), Hex(0xD4D078), Hex(0xD8C498), Hex(0xE2C894), Hex(0xA06C4C), Hex(0xA098A8), Hex(0xFFF6EC),
     Hex(0x8CD8C8), Hex(0x4498B8), Hex(0x34689C), Hex(0xFFFAEC), 0.5f,
     Hex(0x3C7858), {Hex(0xE88838), Hex(0xD4503C), Hex(0xF4C444)}, 0.85f},
    {"desert", "light_noon", Flora::Arid,
     Hex(0xE6C382), Hex(0xD2A266), Hex(0xF2D9A0), Hex(0xC8966A), Hex(0xA8BC62), Hex(0xC07C50), Hex(0xCC8660), Hex(0xE8B080),
     Hex(0x9CF0D8), Hex(0x38C4CC), Hex(0x2894C0), Hex(0xF4FFF4), 0.5f,
     Hex(0x5CA060), {Hex(0x58B050), Hex(0x84B848), Hex(0x48A060)}, 0.34f},
    {"snow", "light_winter", Flora::Snowy,
     Hex(0xDCE8F4), Hex(0xBCD0E8), Hex(0xF0F6FC), Hex(0xA8C4E4), Hex(0xC4E0F0), Hex(0x8088A8), Hex(0x8C94B4), Hex(0xFFFFFF),
     Hex(0xB8ECF8), Hex(0x68B8E4), Hex(0x4080C8), Hex(0xFFFFFF), 0.5f,
     Hex(0x2C7068), {Hex(0x88D4F4), Hex(0xA8B8FC), Hex(0xC0F0FC)}, 0.75f},
    {"volcano", "light_embers", Flora::Burnt,
     Hex(0x807C90), Hex(0x5C5C78), Hex(0x989098), Hex(0xB08868), Hex(0x8C4838), Hex(0x60404C), Hex(0x5C5068), Hex(0xA85040),
     Hex(0xFFD850), Hex(0xFF8424), Hex(0xE44420), Hex(0xFFF0A0), 1,
     Hex(0x483848), {Hex(0xFF7840), Hex(0xFFB040), Hex(0xF04868)}, 0.45f},
};
// clang-format on

}  // namespace

// Two noise patterns are layered: the first blends dark into normal ground, the second adds up to
// 80 percent of the light color. The offset of (40, 0, 9) keeps the light patches from following
// the dark ones.
Rgb Biome::GroundAt(Vector3 point) const {
    Rgb base = Lerp(darkGround, ground, SmoothStep(0.1f, 0.6f, Noise(point, 7)));
    return Lerp(base, lightGround, SmoothStep(0.5f, 1, Noise(point + Vector3(40, 0, 9), 5)) * 0.8f);
}

// Clamping to 1 comes before the cast, because a negative number would turn into a huge index.
// Style 7 gives (7 - 1) % 5 = 1, the autumn entry.
const Biome& BiomeOfStyle(int style) { return biomes[std::size_t(std::max(style, 1) - 1) % std::size(biomes)]; }

const Biome& BiomeOf(std::string_view address) {
    for (auto& biome : biomes)
        if (address.find(biome.name) != address.npos) return biome;
    // Without a digit the search returns npos, and min turns that into removing the whole text.
    address.remove_prefix(std::min(address.find_first_of("0123456789"), address.size()));
    int style = 0;
    // Parsing stops at the first character that is not a digit. On empty or overflowing input
    // style keeps its 0, which selects the meadow.
    std::from_chars(address.data(), address.data() + address.size(), style);
    return BiomeOfStyle(style);
}

}  // namespace rt::models
