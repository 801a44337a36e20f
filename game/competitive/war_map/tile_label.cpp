/*
 * Draws a tile's caption as a sprite that paints laid-out text twice, first as a shadow and then
 * in the tint. Each SetText makes a new sprite.
 */
#include "game/competitive/war_map/tile_label.h"

#include "runtime/draw/painter.h"
#include "runtime/draw/text_layout.h"

namespace game {

REGISTER(TileLabel)

namespace {

// A line of text with a shadow.
class TextSprite : public Sprite {
public:
    explicit TextSprite(std::string_view text) : layout(TextLayout::Make(text, {.size = 64, .bold = true})) {
        // The shadow sticks out by its offset to the right and below, so the size includes it.
        size = layout->size + Vector2(shadowOffset, shadowOffset);
    }
    void Paint(Painter& painter, Rect to, Color tint) const override {
        Vector2 corner(to.x, to.y + to.height);
        // Multiplying by the tint makes the shadow fade along with the text.
        painter.Text(*layout, corner + Vector2(shadowOffset, -shadowOffset), Color(0, 0, 0, 0.7f) * tint);
        painter.Text(*layout, corner, tint);
    }

private:
    static constexpr float shadowOffset = 4;
    Shared<const TextLayout> layout;
};

}  // namespace

void TileLabel::SetText(std::string_view text) { sprite = MakeShared<TextSprite>(text); }

}  // namespace game
