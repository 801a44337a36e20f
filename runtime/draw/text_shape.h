// What a text layout holds for the painter: every glyph at its place.
#pragma once
#include <string>
#include "runtime/base/shared.h"
#include "runtime/draw/font_face.h"
#include "runtime/draw/text_layout.h"

namespace rt {

// All places count from the upper left corner of the text's box, y up.
struct TextShape {
    struct Glyph {
        float x, y;  // of the pen
        std::uint32_t id;
    };
    // Glyphs in a row that look alike.
    struct Piece {
        Shared<const FontFace> face;
        std::uint32_t first, count;
        float size, baseline;
        bool thicker;
        bool colored;  // else the text's own colour
        Color color;
    };
    struct Underline {
        Rect place;
        bool colored;
        Color color;
    };
    struct Picture {
        Shared<Sprite> sprite;
        Rect place;
    };
    struct Line {
        float top, height, left;
        int first, end;  // characters; the break that ends it shows nothing
    };
    struct Place {
        float x, end;
        int line;
    };
    struct Link {
        int first, end;
        std::string id;
    };
    std::vector<Glyph> glyphs;
    std::vector<Piece> pieces;
    std::vector<Underline> underlines;
    std::vector<Picture> pictures;
    std::vector<Line> lines;
    std::vector<Place> places;  // of each character
    std::vector<std::uint32_t> offsets;
    std::vector<Link> links;
    Vector2 size;
    float unbrokenWidth = 0;
};

// Fonts or sprites have changed.
void ForgetTexts();

class ShapedText final : public TextLayout {
public:
    ShapedText(Shared<const TextShape> shape, const TextStyle& style);
    Rect Caret(int character) const override;
    int CharacterAt(Vector2 point) const override;
    std::size_t Offset(int character) const override;
    std::string_view LinkAt(Vector2 point) const override;

    const Shared<const TextShape> shape;
    const Color top, bottom;
    mutable float unit = 0;  // pixels for each unit when it was last drawn

private:
    const TextShape::Line& LineAt(float y) const;
};

// From the baseline, for a text of size 1: where a shaded text has its first and its last colour.
constexpr float shadeTop = 0.78f, shadeBottom = -0.12f;

}  // namespace rt
