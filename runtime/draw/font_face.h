// One font file: shapes text and rasterizes glyphs.
#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>
#include "runtime/base/shared.h"
#include "runtime/forward.h"

struct FT_FaceRec_;
struct hb_font_t;

namespace rt {

// Coverage per pixel, rows from the top.
struct GlyphImage {
    int width = 0, height = 0;
    int left = 0, top = 0;  // offset from the pen to the upper left corner
    std::vector<std::uint8_t> pixels;
};

class FontFace : public std::enable_shared_from_this<FontFace> {
public:
    // Throws DataError on failure. `index` selects a face in a font collection.
    static Shared<const FontFace> Open(const std::string& path, int index = 0);
    static Shared<const FontFace> Read(std::string bytes, const std::string& address);
    ~FontFace();

    const std::uint16_t number;                       // unique id
    std::uint32_t GlyphOf(char32_t character) const;  // 0 if the glyph is missing

    struct Shaped {
        std::uint32_t glyph;
        int character;      // index of the cluster's first character
        float x, y, width;  // at font size 1
    };
    void Shape(std::u32string_view text, std::vector<Shaped>& to) const;
    // `shift` is a subpixel offset to the right.
    GlyphImage Draw(std::uint32_t glyph, float pixels, float shift, bool thicker) const;

private:
    FontFace(FT_FaceRec_* file, std::string bytes);
    std::string bytes;
    FT_FaceRec_* file;
    hb_font_t* shaper;
    mutable float pixels = 0;
};

// The face that renders a character: one of the font's own, or one from the fallback list.
struct GlyphChoice {
    const FontFace* face = nullptr;  // null if no face has the glyph
    bool thicker = false;            // synthetic bold
};
GlyphChoice ChooseFace(const Font* font, char32_t character, bool bold);

}  // namespace rt
