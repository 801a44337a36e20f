// Placeholders for the chat's emojis: "emoji_smile" and the like.
#include "placeholders/sprites/painted.h"

namespace rt::sprites {
namespace {

// Faces are drawn from the eye and mouth sizes. Entries with a glyph leave those at zero, as they
// are not used.
struct EmojiLook {
    std::string_view name;
    const char* glyph;  // null for a face
    unsigned color;
    Vector2 eye, mouth;  // a face's feature sizes, as fractions of its width
};

// The first entry is also the fallback for unknown names, so it should remain a face that fits
// anywhere.
constexpr EmojiLook emojiLooks[] = {{"smile", nullptr, 0xFFC83D, {0.11f, 0.17f}, {0.4f, 0.1f}},
                                    {"laugh", nullptr, 0xFFC83D, {0.19f, 0.07f}, {0.46f, 0.26f}},
                                    {"cry", nullptr, 0x6FB8FF, {0.08f, 0.32f}, {0.2f, 0.17f}},
                                    {"angry", nullptr, 0xF0604D, {0.23f, 0.09f}, {0.34f, 0.06f}},
                                    {"sleep", nullptr, 0xB9A4F5, {0.2f, 0.04f}, {0.12f, 0.12f}},
                                    {"heart", "heart", 0xF0608C},
                                    {"thumb", "check", 0x4FCB91},
                                    {"question", "help", 0x4E7FD6},
                                    {"battle", "battle", 0xD9655F},
                                    {"crown", "crown", 0xF0A438},
                                    {"gift", "gift", 0x9A6AE0},
                                    {"flame", "flame", 0xFF7F3F}};

Shared<Content> Emoji(const std::string& address, const Type*) {
    // Compares only the end of the address, and the first match wins. A new name that ends in an
    // earlier one must therefore stand before it.
    auto* look = std::ranges::find_if(emojiLooks, [&](auto& one) { return address.ends_with(one.name); });
    if (look == std::end(emojiLooks)) look = emojiLooks;
    // Capturing the pointer is enough, because the table lives as long as the program.
    return Painted({64, 64}, [look](const Brush& b) {
        auto color = Color::Hex(look->color);
        b.Disc(b.Square(1), Lerp(color, ink, 0.3f), color);
        auto feature = [&](Vector2 size, Vector2 offset) {
            // A square of size 0 is just the point at that offset, used as the feature's center.
            auto centre = b.Square(0, offset);
            size = size * b.Side();
            // Rounding by half the shorter side gives fully round ends: the sleeping eyes become
            // thin bars and the sleeping mouth, equally wide and high, a circle.
            b.Box({centre.x - size.x / 2, centre.y - size.y / 2, size.x, size.y}, std::min(size.x, size.y) / 2, night, night);
        };
        if (look->glyph) {
            b.Glyph(look->glyph, b.Square(0.6f), ink);
            return;
        }
        // One eye on each side, above the center; the mouth goes below it.
        for (float side : {-0.18f, 0.18f}) feature(look->eye, {side, 0.1f});
        feature(look->mouth, {0, -0.2f});
    });
}

[[maybe_unused]] const bool emojisAdded = AddPlaceholders(Sprite::rtContent, "emoji_*", Emoji);

}  // namespace
}  // namespace rt::sprites
