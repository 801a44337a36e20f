// One font file: what its characters measure, and what they look like at a given size.
#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>
#include "runtime/base/shared.h"

struct FT_FaceRec_;
struct hb_font_t;

namespace rt {

class Font;

// The coverage of each pixel, rows from the top.
struct GlyphImage {
    int width = 0, height = 0;
    int left = 0, top = 0;  // from the pen to its upper left corner
    std::vector<std::uint8_t> pixels;
};

class FontFace : public std::enable_shared_from_this<FontFace> {
public:
    // Throws a DataError if it cannot be read. A file may hold several fonts.
    static Shared<const FontFace> Open(const std::string& path, int index = 0);
    static Shared<const FontFace> Read(std::string bytes, const std::string& address);
    ~FontFace();

    const std::uint16_t number;                       // its own
    std::uint32_t GlyphOf(char32_t character) const;  // 0 if it has none

    struct Shaped {
        std::uint32_t glyph;
        int character;      // the place of the first one it stands for
        float x, y, width;  // for a text of size 1
    };
    void Shape(std::u32string_view text, std::vector<Shaped>& to) const;
    // The shift moves it right by a part of a pixel.
    GlyphImage Draw(std::uint32_t glyph, float pixels, float shift, bool thicker) const;

private:
    FontFace(FT_FaceRec_* file, std::string bytes);
    std::string bytes;
    FT_FaceRec_* file;
    hb_font_t* shaper;
    mutable float pixels = 0;
};

// Who shows a character: the font's own faces, else those of the fallback list.
struct GlyphChoice {
    const FontFace* face = nullptr;  // none if nobody can
    bool thicker = false;            // since there is no bold one
};
GlyphChoice ChooseFace(const Font* font, char32_t character, bool bold);

}  // namespace rt
