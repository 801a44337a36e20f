// The round buttons of the mini-games, "btn_game_101" to "btn_game_109".
#include "placeholders/marks/painted.h"
#include "runtime/content/content.h"

namespace rt::marks {
namespace {

// Draws a round badge whose glyph and tone both follow from the last two digits of the address.
Shared<Content> MakeMiniGameBadge(const std::string& address, const Type*) {
    constexpr const char* glyphs[] = {"flag", "map", "bow", "castle", "sword", "boss", "paw", "dragon", "flame"};
    // 101 gives 0, the flag in tone 1, and 109 gives 8, the flame in tone 4. The max keeps a
    // number ending in 00 from becoming a negative index.
    int game = std::max(NumberIn(address) % 100 - 1, 0);
    return Painted({96, 96},
                   [glyph = glyphs[std::size_t(game) % std::size(glyphs)], tone = QualityTone(1 + game % 5)](const Brush& brush) {
                       brush.Disc(brush.Square(1), tone.main, tone.dark, brush.Side() * 0.05f, tone.light);
                       brush.Glyph(glyph, brush.Square(0.58f), ink);
                   });
}

[[maybe_unused]] const bool miniGameBadgesAdded = AddPlaceholders(Sprite::rtContent, "btn_game_*", MakeMiniGameBadge);

}  // namespace
}  // namespace rt::marks
