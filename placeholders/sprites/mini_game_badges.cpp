// The round buttons of the mini-games, "btn_game_101" to "btn_game_109".
#include "placeholders/sprites/painted.h"
#include "runtime/content/content.h"

namespace rt::sprites {
namespace {

Shared<Content> MakeMiniGameBadge(const std::string& address, const Type*) {
    constexpr const char* glyphs[] = {"flag", "map", "bow", "castle", "sword", "boss", "paw", "dragon", "flame"};
    int game = std::max(NumberIn(address) % 100 - 1, 0);
    return GlyphDisc(96, glyphs[std::size_t(game) % std::size(glyphs)], QualityTone(1 + game % 5), 0.05f);
}

[[maybe_unused]] const bool miniGameBadgesAdded = AddPlaceholders(Sprite::rtContent, "btn_game_*", MakeMiniGameBadge);

}  // namespace
}  // namespace rt::sprites
