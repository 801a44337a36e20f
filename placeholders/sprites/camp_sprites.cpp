// Placeholders for the world war's windows: banners, plates, levels and labels in a camp's color, and puzzle images.
#include <numbers>
#include "placeholders/images/placeholder_images.h"
#include "placeholders/images/surface.h"
#include "placeholders/scenery/vistas.h"
#include "placeholders/sprites/painted.h"

namespace rt::sprites {
namespace {

// Camps 1 to 4; any other number stands for the monsters.
struct CampLook {
    const char* glyph;
    // An index for QualityTone, which supplies the light, main and dark colors.
    int quality;
};

// Camp 1 is the first entry, hence the - 1. 0 and 5 both give the monsters' look.
CampLook LookOfCamp(int camp) {
    constexpr CampLook camps[] = {{"sword", 2}, {"paw", 6}, {"wing", 1}, {"flame", 4}};
    return camp >= 1 && camp <= 4 ? camps[camp - 1] : CampLook{"monster", 0};
}

// Blends toward a dark navy: the higher the amount, the less of the camp's color remains.
Color Dimmed(Color color, float amount) { return Lerp(color, Color::Hex(0x1C2644), amount); }

// The background of a row or a header; it stretches to any size.
SpritePtr CampLabel(const std::string& address) {
    auto& tone = QualityTone(LookOfCamp(NumberIn(address)).quality);
    // Three shades of one tone, the third the closest to the camp's color because it is dimmed
    // least.
    return DrawSurface({Dimmed(tone.main, 0.62f), Dimmed(tone.main, 0.8f), Dimmed(tone.main, 0.3f), 14, 2});
}

SpritePtr CampPlate(const std::string& address) {
    return Painted({96, 96}, [look = LookOfCamp(NumberIn(address))](const Brush& b) {
        auto& tone = QualityTone(look.quality);
        b.Hexagon(b.Square(1), tone.main, tone.dark, b.Side() * 0.04f, tone.light);
        b.Glyph(look.glyph, b.Square(0.54f), ink);
    });
}

// A pointed cloth with a golden hem, hanging from a crossbar. Sizes are fractions of the sprite's width.
SpritePtr Pennant(int camp) {
    // The look is copied into the lambda, which paints after this function has returned.
    return Painted({200, 260}, [look = LookOfCamp(camp)](const Brush& b) {
        constexpr float top = 0.56f, shoulder = -0.25f, hem = 0.03f;
        auto &tone = QualityTone(look.quality), &gold = QualityTone(5);
        // The widest pennant that fits, as the height needs 1.3 times the width: an area of 200 by
        // 260 gives 200, and one of 100 by 260 gives 100.
        float side = std::min(b.area.width, b.area.height / 1.3f);
        // Positions are offsets from the center, with y growing upward.
        auto at = [&](float x, float y) { return b.area.Center() + Vector2{x, y} * side; };
        auto box = [&](float x, float y, float width, float height) {
            auto corner = at(x - width / 2, y - height / 2);
            return Rect{corner.x, corner.y, width * side, height * side};
        };
        // Draws a box and, around its lower edge, a square turned by 45 degrees whose lower half
        // forms the point. The edge is the width divided by the root of 2, so that the diagonal
        // equals the width: at a side of 200, an edge of about 110 spans 156. An inset narrows
        // both sides and raises the bottom by 0.41 of itself, about the root of 2 minus 1, which
        // keeps the hem as wide along the slanted edges as along the upright ones.
        auto cloth = [&](float inset, Color upper, Color lower) {
            float width = 0.78f - 2 * inset, bottom = shoulder + inset * 0.41f,
                  edge = width * side / std::numbers::sqrt2_v<float>;
            // Drawn directly with the painter, so the tint is multiplied in here. The box comes
            // second and covers the square's upper half.
            b.painter.RotatedBox(at(0, bottom), {edge, edge}, 45, 0, lower * b.tint, lower * b.tint);
            b.Box(box(0, (top + bottom) / 2, width, top - bottom), 0, upper, lower);
        };
        Color shade = Lerp(tone.main, tone.dark, 0.6f);
        // Each layer covers the middle of the one before: the golden hem, the cloth, a thin light
        // line of 0.3 hem, and the cloth again.
        cloth(0, gold.light, gold.main);
        cloth(hem, tone.main, shade);
        cloth(2.2f * hem, tone.light, tone.main);
        cloth(2.5f * hem, tone.main, shade);
        b.Diamond(box(0, -0.36f, 0.13f, 0.13f), gold.light, gold.main);
        b.Disc(box(0, 0.1f, 0.54f, 0.54f), tone.dark, shade, side * 0.018f, gold.light);
        b.Glyph(look.glyph, box(0, 0.1f, 0.36f, 0.36f), ink);
        // The bar's shadow on the cloth, so it goes above the cloth and below the bar.
        b.Box(box(0, top - 0.04f, 0.78f, 0.08f), 0, tone.dark.Faded(0.7f), tone.dark.Faded(0));
        b.Box(box(0, top + 0.02f, 0.92f, 0.055f), side, gold.light, Lerp(gold.main, gold.dark, 0.4f));
        for (float x : {-0.45f, 0.45f}) b.Disc(box(x, top + 0.02f, 0.1f, 0.1f), gold.light, gold.main);
    });
}

// The last letter counts from 'a' as camp 1; letters after 'd' show the monsters.
SpritePtr LetteredPennant(const std::string& address) { return Pennant(address.back() - 'a' + 1); }
// Numbers below 1 become camp 1 here, while those above 4 still show the monsters.
SpritePtr NumberedPennant(const std::string& address) { return Pennant(std::max(NumberIn(address), 1)); }

// "ic_camplevel_01_a" to "_d": an emblem with a pip for each level.
SpritePtr CampLevel(const std::string& address) {
    // The level comes from the last letter, the camp from the number before it.
    return Painted({160, 160}, [level = address.back() - 'a' + 1,
                                &tone = QualityTone(LookOfCamp(NumberIn(address, 1)).quality)](const Brush& b) {
        b.Hexagon(b.Square(0.84f, {0, 0.08f}), tone.main, tone.dark, b.Side() * 0.025f, tone.light);
        constexpr const char* emblems[] = {"flag", "castle", "shield", "crown"};
        // The clamp keeps the index within the four emblems for any letter.
        b.Glyph(emblems[std::clamp(level, 1, 4) - 1], b.Square(0.46f, {0, 0.08f}), ink);
        // Subtracting half of level - 1 centers the row: three pips sit at -0.19, 0 and 0.19.
        for (int i = 0; i < level; ++i)
            b.Diamond(b.Square(0.16f, {(float(i) - float(level - 1) / 2) * 0.19f, -0.42f}), QualityTone(5).light,
                      QualityTone(5).main);
    });
}

// Gas, oil and ore, by the address's last digit.
SpritePtr WarResource(const std::string& address) {
    constexpr CampLook resources[] = {{"flame", 1}, {"energy", 4}, {"diamond", 5}};
    // 51, 52 and 53 give indices 0, 1 and 2. Adding 2 instead of subtracting 1 has the same effect
    // modulo 3 and keeps a final digit of 0 from going negative.
    auto [glyph, quality] = resources[(NumberIn(address) % 10 + 2) % 3];
    return GlyphDisc(96, glyph, QualityTone(quality));
}

SpritePtr HeadBackground(const std::string&) { return DrawSurface({Color::Hex(0x34415F), Color::Hex(0x182036), {}, 18, 0}); }

SpritePtr HeadFrame(const std::string&) {
    return Painted({128, 128},
                   [](const Brush& b) { b.Outline(b.Square(1), b.Side() * 0.16f, b.Side() * 0.035f, QualityTone(5).light); });
}

// "bn_weekcamp_s1" is the image, and "bn_weekcamp_s1_3" a piece that covers it.
SpritePtr PuzzleImage(const std::string& address) {
    // Looks at the first character after the last underscore: 's' means the whole image, a digit
    // means a piece.
    if (address[address.rfind('_') + 1] == 's') return models::MakeVista(address);
    return DrawSurface({Color::Hex(0x1B2340, 0.72f), Color::Hex(0x141C33, 0.84f), Color::Hex(0x56648F), 0, 1});
}

// Initializing the array registers each pattern with its maker; the values themselves are not
// read.
[[maybe_unused]] const bool campSpritesAdded[] = {
    AddSprites<CampLabel>("bg_campguild_label_*"), AddSprites<CampLabel>("bg_campplayer_banner_*"),
    AddSprites<CampPlate>("ic_campplate_*"),       AddSprites<CampLevel>("ic_camplevel_*"),
    AddSprites<WarResource>("ic_sourcepoint_*"),   AddSprites<HeadBackground>("head_sdw_01"),
    AddSprites<HeadFrame>("head_frame_03"),        AddSprites<PuzzleImage>("bn_daily*_s*"),
    AddSprites<PuzzleImage>("bn_week*_s*"),        AddSprites<WarResource>("ic_item_51"),
    AddSprites<WarResource>("ic_item_52"),         AddSprites<WarResource>("ic_item_53"),
    AddSprites<CampPlate>("head_camp_0*"),         AddSprites<LetteredPennant>("ic_campmenu_01_*"),
    AddSprites<NumberedPennant>("ic_camp_0*"),     AddSprites<NumberedPennant>("bg_chat_campbanner_*"),
};

}  // namespace
}  // namespace rt::sprites
