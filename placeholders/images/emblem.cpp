#include "placeholders/images/icons.h"
#include "placeholders/images/palette.h"
#include "placeholders/images/placeholder_images.h"
#include "placeholders/images/style.h"
#include "runtime/draw/painter.h"
#include "runtime/draw/text_layout.h"

namespace rt {
namespace {

// Takes the first byte of the first two words and raises only a to z, so "fire ball" gives "FB"
// and a digit stays as it is.
std::string Initials(const Words& words) {
    std::string initials;
    for (auto& word : words)
        if (initials.size() < 2) initials += word[0] >= 'a' && word[0] <= 'z' ? char(word[0] - 32) : word[0];
    return initials.empty() ? "?" : initials;
}

class Emblem : public Sprite {
public:
    Emblem(const std::string& address, const Words& words, bool round) : icon(FindIcon(words)), round(round) {
        Seed seed(address);
        top = Hue(seed, .47f);
        bottom = Hue(seed, .28f);
        edge = Hue(seed, .62f);
        size = {128, 128};
        if (!icon) initials = Initials(words);
    }

    void Paint(Painter& painter, Rect to, Color tint) const override {
        float side = std::min(to.width, to.height);
        Vector2 middle = to.Center();
        Rect tile{middle.x - side / 2, middle.y - side / 2, side, side};
        // A radius of half the side makes the tile a circle. The border is .03 of the side but at
        // least 2, so it is 3.84 at a side of 128.
        painter.Box(tile, round ? side / 2 : side * .2f, top * tint, bottom * tint, std::max(2.f, side * .03f), edge * tint);
        Color white = style::ink * tint;
        if (icon) {
            // The icon gets the inner 60 percent of the tile.
            PaintIcon(painter, *icon, tile.Expanded(-side * .2f), std::max(2.2f, side * .055f), white);
            return;
        }
        TextStyle look{.size = side * .42f, .color = white, .bold = true, .markup = false};
        auto text = TextLayout::Make(initials, look);
        painter.Text(*text, {middle.x - text->size.x / 2, middle.y + text->size.y / 2});
    }

private:
    const Icon* icon;
    std::string initials;
    bool round;
    Color top, bottom, edge;
};

class Star : public Sprite {
public:
    Star() { size = {40, 40}; }
    void Paint(Painter& painter, Rect to, Color tint) const override {
        TextStyle look{.size = std::min(to.width, to.height), .color = tint, .markup = false};
        auto text = TextLayout::Make("★", look);
        painter.Text(*text, {to.Center().x - text->size.x / 2, to.Center().y + text->size.y / 2});
    }
};

}  // namespace

SpritePtr DrawStar() { return MakeShared<Star>(); }

SpritePtr DrawEmblem(const std::string& address, const Words& words, bool round) {
    return MakeShared<Emblem>(address, words, round);
}

}  // namespace rt
