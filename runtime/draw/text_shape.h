// The positioned glyphs of a text layout, as the painter consumes them.
#pragma once
#include <string>
#include "runtime/base/shared.h"
#include "runtime/draw/font_face.h"
#include "runtime/draw/text_layout.h"

namespace rt {

// Positions are relative to the upper left corner of the text box, y up.
struct TextShape {
    struct Glyph {
        float x, y;  // pen position
        std::uint32_t id;
    };
    // A run of glyphs with the same style.
    struct Piece {
        Shared<const FontFace> face;
        std::uint32_t first, count;
        float size, baseline;
        bool thicker;
        bool colored;  // otherwise the text's default color applies
        Color color;
    };
    struct Underline {
        Rect place;
        bool colored;
        Color color;
    };
    struct Image {
        Shared<Sprite> sprite;
        Rect place;
    };
    struct Line {
        float top, height, left;
        int first, end;  // character range, excluding the line break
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
    std::vector<Image> images;
    std::vector<Line> lines;
    std::vector<Place> places;  // per character
    std::vector<std::uint32_t> offsets;
    std::vector<Link> links;
    Vector2 size;
    float unbrokenWidth = 0;
};

// Clears the shaping cache after fonts or sprites have changed.
void ClearTextCache();

class ShapedText final : public TextLayout {
public:
    ShapedText(Shared<const TextShape> shape, const TextStyle& style);
    Rect Caret(int character) const override;
    int CharacterAt(Vector2 point) const override;
    std::size_t Offset(int character) const override;
    std::string_view LinkAt(Vector2 point) const override;

    const Shared<const TextShape> shape;
    const Color top, bottom;
    mutable float unit = 0;  // pixels per unit at the last draw

private:
    const TextShape::Line& LineAt(float y) const;
};

// The ends of the text gradient, relative to the baseline at font size 1.
constexpr float shadeTop = 0.78f, shadeBottom = -0.12f;

}  // namespace rt
