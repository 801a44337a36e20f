// Shaped and line-broken text, cached for measuring and drawing. Needs no GL context.
#pragma once
#include <string_view>
#include <vector>
#include "runtime/base/enumeration.h"
#include "runtime/base/fields.h"
#include "runtime/base/math.h"
#include "runtime/base/shared.h"
#include "runtime/content/content.h"
#include "runtime/forward.h"

namespace rt {

class Font : public Content {
public:
    static const ContentKind rtContent;
    // Searched in order for each character. Without a bold glyph, the regular one is emboldened.
    std::vector<Shared<const FontFace>> regular, bold;
};
using FontPtr = Shared<Font>;

// Throws DataError with the address and the reason.
FontPtr ReadFont(std::string bytes, const std::string& address);
// The placeholder for missing fonts: a rounded face for Korean and Latin, a plain one for the rest.
const FontPtr& StandardFont();
inline std::string fontFolder = "/usr/share/fonts";  // directory of the standard font, read on first use

ENUM(HorizontalAlign, Left, Center, Right, Justified)
ENUM(VerticalAlign, Top, Middle, Bottom)

struct TextStyle {
    FontPtr font;  // null: use the fallback list
    float size = 30;
    Color color;
    Color bottom;  // bottom color of the gradient, if `shaded`
    bool shaded = false;
    bool bold = false;
    bool markup = true;                           // parse rich text tags; off for names and chat
    float characterSpacing = 0, lineSpacing = 0;  // extra spacing in percent of the size
    HorizontalAlign align = HorizontalAlign::Left;
    FIELDS(font, size, color, bottom, shaded, bold, markup, characterSpacing, lineSpacing, align)
    friend bool operator==(const TextStyle&, const TextStyle&) = default;
};

// Positions are relative to the upper left corner of the text box, x right and y up, so y is never positive.
// Character indices exclude tags and include line breaks.
class TextLayout {
public:
    // Equal texts are shaped once, regardless of color. A width of 0 disables wrapping.
    static Shared<const TextLayout> Make(std::string_view text, const TextStyle& style, float width = 0);
    virtual ~TextLayout() = default;

    Vector2 size;  // after wrapping
    float unbrokenWidth = 0;
    int lines = 0, characters = 0;
    virtual Rect Caret(int character) const = 0;       // before that character; pass the count for the end
    virtual int CharacterAt(Vector2 point) const = 0;  // the nearest caret position
    // The byte offset of a character in the source text, including tags; pass the count for the end.
    virtual std::size_t Offset(int character) const = 0;
    virtual std::string_view LinkAt(Vector2 point) const = 0;  // the link id, or empty

    static inline int generation = 0;  // incremented when fonts change, which invalidates earlier measurements
    static inline int shaped = 0;      // number of texts shaped so far
};

// The fonts searched in order for a character missing from a text's own font. The standard font is always last.
void SetFallbackFonts(std::vector<FontPtr> fonts);
const std::vector<FontPtr>& FallbackFonts();

// The sprites for <sprite=N>. An index without a sprite shows a colored star.
void SetTextSprites(std::vector<Shared<Sprite>> sprites);

}  // namespace rt
