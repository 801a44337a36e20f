// Text, shaped and broken into lines once, then measured and drawn as often as needed. Works without a display.
#pragma once
#include <string_view>
#include <vector>
#include "runtime/base/enumeration.h"
#include "runtime/base/fields.h"
#include "runtime/base/math.h"
#include "runtime/base/shared.h"
#include "runtime/content/content.h"

namespace rt {

class FontFace;
class Sprite;

class Font : public Content {
public:
    static const ContentKind rtContent;
    // Asked in turn for a character. Where no bold one has it, the regular one is thickened.
    std::vector<Shared<const FontFace>> regular, bold;
};
using FontPtr = Shared<Font>;

// Throws a DataError with the address and the reason.
FontPtr ReadFont(std::string bytes, const std::string& address);
// Korean and Latin letters in a round face, everything else in a plain one. For every font address without a file.
const FontPtr& StandardFont();
inline std::string fontFolder = "/usr/share/fonts";  // where the standard font's files lie; read when it is first used

ENUM(HorizontalAlign, Left, Center, Right, Justified)
ENUM(VerticalAlign, Top, Middle, Bottom)

struct TextStyle {
    FontPtr font;  // none: the fallback list begins
    float size = 30;
    Color color;
    Color bottom;  // of a text shaded from top to bottom
    bool shaded = false;
    bool bold = false;
    bool markup = true;  // tags for colour, size, bold, underline, links and sprites; names and chat go without
    float characterSpacing = 0, lineSpacing = 0;  // more than usual, in hundredths of the size
    HorizontalAlign align = HorizontalAlign::Left;
    FIELDS(font, size, color, bottom, shaded, bold, markup, characterSpacing, lineSpacing, align)
    friend bool operator==(const TextStyle&, const TextStyle&) = default;
};

// Places count from the upper left corner of the text's box: x to the right, y up, so that y is never positive.
// Characters are those that are shown: tags do not count, line breaks do.
class TextLayout {
public:
    // Equal texts are shaped once, whatever their colours. A width of 0 breaks lines only where the text does.
    static Shared<const TextLayout> Make(std::string_view text, const TextStyle& style, float width = 0);
    virtual ~TextLayout() = default;

    Vector2 size;  // of the lines as broken
    float unbrokenWidth = 0;
    int lines = 0, characters = 0;
    virtual Rect Caret(int character) const = 0;       // before that character; at the end with their number
    virtual int CharacterAt(Vector2 point) const = 0;  // where a caret goes that is set there
    // Where a character begins in the text, in bytes; at the end with their number. Tags are why this is no plain count.
    virtual std::size_t Offset(int character) const = 0;
    virtual std::string_view LinkAt(Vector2 point) const = 0;  // the id, empty if none lies there

    static inline int generation = 0;  // grows when fonts change: texts made before may measure differently
    static inline int shaped = 0;      // how many texts have been shaped so far
};

// The fonts that are asked in turn for a character that a text's own font lacks; the standard one comes last in any case.
void SetFallbackFonts(std::vector<FontPtr> fonts);
const std::vector<FontPtr>& FallbackFonts();

// What <sprite=N> shows. Numbers without a sprite show a star in a colour of their own.
void SetTextSprites(std::vector<Shared<Sprite>> sprites);

}  // namespace rt
