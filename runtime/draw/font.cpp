/*
 * Loads fonts, chooses the face for a character, shapes text and rasterizes glyphs. A FontFace
 * holds one FreeType face and a HarfBuzz font made from it: the latter yields glyph numbers and
 * positions at size 1, the former the pixels. ChooseFace tries the given font, the fallback list
 * and then the standard font. Opening and closing faces is guarded by `opening`, but Shape shares
 * one buffer among all faces and Draw uses the face's own glyph slot, so these calls must not
 * overlap.
 */
#include "runtime/base/json.h"
#include "runtime/base/log.h"
#include "runtime/draw/font_face.h"
#include "runtime/draw/text_shape.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include <hb-ft.h>
#include <hb-ot.h>
#include <atomic>
#include <mutex>

namespace rt {
namespace {

FT_Library Library() {
    // Made on first use. If this throws, the static stays unset and the next call tries again.
    static FT_Library library = [] {
        FT_Library made = nullptr;
        if (FT_Init_FreeType(&made)) throw std::runtime_error("FreeType cannot start");
        return made;
    }();
    return library;
}

std::mutex opening;  // workers load fonts, and FreeType cannot create or destroy faces concurrently
std::atomic<std::uint16_t> lastFontNumber = 0;

}  // namespace

FontFace::FontFace(FT_FaceRec_* f, std::string b) : number(++lastFontNumber), bytes(std::move(b)), file(f) {
    // Takes a reference of its own to `file`. So the destructor releases two: one with the shaper,
    // one with FT_Done_Face.
    auto* tables = hb_ft_face_create_referenced(file);
    shaper = hb_font_create(tables);
    hb_ot_font_set_funcs(shaper);  // unlike FreeType's functions, these give unhinted metrics at every size
    hb_face_destroy(tables);
}

FontFace::~FontFace() {
    // The mutex is not recursive: no face may be released by a thread that holds it.
    std::lock_guard lock(opening);
    hb_font_destroy(shaper);
    FT_Done_Face(file);
}

Shared<const FontFace> FontFace::Open(const std::string& path, int index) {
    FT_Face file;
    std::lock_guard lock(opening);
    if (FT_New_Face(Library(), path.c_str(), index, &file)) throw DataError(path + ": this font cannot be read");
    return Shared<const FontFace>(new FontFace(file, {}));
}

// FreeType reads the font from `bytes` in place, so the face keeps the string, and the destructor
// closes the file before its members go.
Shared<const FontFace> FontFace::Read(std::string bytes, const std::string& address) {
    FT_Face file;
    std::lock_guard lock(opening);
    // A short string is stored inline, so its data would not survive the move.
    if (bytes.size() < 64 ||
        FT_New_Memory_Face(Library(), reinterpret_cast<const FT_Byte*>(bytes.data()), FT_Long(bytes.size()), 0, &file))
        throw DataError(address + ": not a font, or a damaged one");
    if (FT_IS_SCALABLE(file)) return Shared<const FontFace>(new FontFace(file, std::move(bytes)));
    // No FontFace owns the file yet, so it is closed here, under the lock already held.
    FT_Done_Face(file);
    throw DataError(address + ": a font must have outlines");
}

// Korean fonts map the syllables that they do not draw to empty glyphs.
std::uint32_t FontFace::GlyphOf(char32_t character) const {
    constexpr char32_t firstSyllable = 0xAC00, lastSyllable = 0xD7A3;
    auto glyph = FT_Get_Char_Index(file, character);
    if (character < firstSyllable || character > lastSyllable) return glyph;
    hb_glyph_extents_t extents;
    // Returning 0 for an empty syllable makes ChooseFace go on to the next face. Other empty
    // glyphs, such as a space, are left as they are above.
    return hb_font_get_glyph_extents(shaper, glyph, &extents) && extents.width ? glyph : 0;
}

void FontFace::Shape(std::u32string_view text, std::vector<Shaped>& to) const {
    static hb_buffer_t* buffer = hb_buffer_create();
    hb_buffer_clear_contents(buffer);
    hb_buffer_add_utf32(buffer, reinterpret_cast<const std::uint32_t*>(text.data()), int(text.size()), 0, int(text.size()));
    // Set before the guess, which fills in only what is unset, so text in any script runs from
    // left to right.
    hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
    hb_buffer_guess_segment_properties(buffer);
    // No ligatures: the caret must fit between any two characters.
    static const hb_feature_t plain[] = {{HB_TAG('l', 'i', 'g', 'a'), 0, 0, ~0u}, {HB_TAG('c', 'l', 'i', 'g'), 0, 0, ~0u}};
    hb_shape(shaper, buffer, plain, 2);
    unsigned count;
    auto* infos = hb_buffer_get_glyph_infos(buffer, &count);
    auto* places = hb_buffer_get_glyph_positions(buffer, &count);
    // Without a scale set, HarfBuzz works in font units: with 1000 units per em, an advance of 500
    // becomes 0.5.
    float unit = 1 / float(hb_face_get_upem(hb_font_get_face(shaper)));
    for (unsigned i = 0; i < count; ++i)
        to.push_back({infos[i].codepoint, int(infos[i].cluster), float(places[i].x_offset) * unit,
                      float(places[i].y_offset) * unit, float(places[i].x_advance) * unit});
}

GlyphImage FontFace::Draw(std::uint32_t glyph, float size, float shift, bool thicker) const {
    if (pixels != size) {
        // At 72 dpi a point is a pixel, and FreeType counts in 1/64: size 16.5 becomes 1056.
        FT_Set_Char_Size(file, 0, FT_F26Dot6(std::lround(size * 64)), 72, 72);
        pixels = size;
    }
    GlyphImage image;
    if (FT_Load_Glyph(file, glyph, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP) || file->glyph->format != FT_GLYPH_FORMAT_OUTLINE)
        return image;
    auto& outline = file->glyph->outline;
    // Adds 1/28 of the size: at 28 pixels, 64 units or one pixel.
    if (thicker) FT_Outline_Embolden(&outline, FT_Pos(size * 64 / 28));
    FT_Outline_Translate(&outline, FT_Pos(std::lround(shift * 64)), 0);
    if (FT_Render_Glyph(file->glyph, FT_RENDER_MODE_NORMAL)) return image;
    auto& bitmap = file->glyph->bitmap;
    image.width = int(bitmap.width);
    image.height = int(bitmap.rows);
    image.left = file->glyph->bitmap_left;
    image.top = file->glyph->bitmap_top;
    image.pixels.resize(std::size_t(image.width) * std::size_t(image.height));
    // Rows are copied one by one because the bitmap's pitch can exceed its width.
    for (int y = 0; y < image.height; ++y)
        std::copy_n(bitmap.buffer + y * bitmap.pitch, image.width, image.pixels.begin() + y * image.width);
    return image;
}

namespace {

// Nanum for Latin and Korean, Noto for everything else.
FontPtr MakeStandardFont() {
    auto font = MakeShared<Font>();
    font->name = "standard";
    struct {
        const char* path;
        int index;
        bool bold;
    } files[] = {{"truetype/nanum/NanumSquareRoundR.ttf", 0, false},
                 {"opentype/noto/NotoSansCJK-Regular.ttc", 1, false},
                 {"truetype/nanum/NanumSquareRoundB.ttf", 0, true},
                 {"opentype/noto/NotoSansCJK-Bold.ttc", 1, true}};
    // A file that cannot be opened is logged and skipped; the rest still load.
    for (auto& file : files) try {
            (file.bold ? font->bold : font->regular).push_back(FontFace::Open(fontFolder + "/" + file.path, file.index));
        } catch (const DataError& e) { LogError(e.what()); }
    return font;
}

std::vector<FontPtr> fallbacks;

const FontFace* FindIn(const std::vector<Shared<const FontFace>>& faces, char32_t character) {
    for (auto& face : faces)
        if (face->GlyphOf(character)) return face.get();
    return nullptr;
}

}  // namespace

const FontPtr& StandardFont() {
    static auto& font = *new FontPtr(MakeStandardFont());
    return font;
}

FontPtr ReadFont(std::string bytes, const std::string& address) {
    auto font = MakeShared<Font>();
    font->name = address;
    font->regular.push_back(FontFace::Read(std::move(bytes), address));
    return font;
}

constinit const ContentKind Font::rtContent = KindOf<Font>(
    "font", ".ttf .otf .ttc", [](const ContentFile& file) -> Shared<Content> { return ReadFont(file.Read(), file.address); });
[[maybe_unused]] static const bool fontPlaceholdersAdded = AddPlaceholders(
    Font::rtContent, "*", [](const std::string&, const Type*) -> Shared<Content> { return MakeShared<Font>(*StandardFont()); });

GlyphChoice ChooseFace(const Font* font, char32_t character, bool bold) {
    auto choose = [&](const Font& from) -> GlyphChoice {
        // A real bold face comes first; otherwise the regular one is used and Draw thickens it.
        if (bold)
            if (auto* face = FindIn(from.bold, character)) return {face, false};
        return {FindIn(from.regular, character), bold};
    };
    if (font)
        if (auto found = choose(*font); found.face) return found;
    for (auto& one : fallbacks)
        if (auto found = choose(*one); found.face) return found;
    auto& standard = *StandardFont();
    // Without regular faces there is no box to fall back to, so the face stays null.
    if (auto found = choose(standard); found.face || standard.regular.empty()) return found;
    return {standard.regular.front().get(), false};  // renders the missing-glyph box
}

void SetFallbackFonts(std::vector<FontPtr> fonts) {
    // ChooseFace dereferences the entries, so null ones must go.
    std::erase(fonts, nullptr);
    fallbacks = std::move(fonts);
    // Cached text may use faces chosen from the old list.
    ClearTextCache();
}

const std::vector<FontPtr>& FallbackFonts() { return fallbacks; }

}  // namespace rt
