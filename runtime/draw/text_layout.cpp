/*
 * Turns marked-up text into positioned glyphs, images, underlines and links, and answers questions
 * about carets and points. TextLayout::Make looks for a shape in a cache; on a miss a Shaper
 * measures runs, breaks them into lines and places these. The ShapedText that comes back adds the
 * style's colors to the shared, constant shape. Characters are counted after the markup is read,
 * and one index serves widths, places and offsets. The first line starts at y = 0 and later ones
 * lie below it at negative y. Shapes hold sprites, so a new sprite list clears the cache.
 */
#include "runtime/base/type.h"
#include "runtime/draw/markup.h"
#include "runtime/draw/sprite.h"
#include "runtime/draw/text_shape.h"
#include "runtime/object/scene.h"

#include <memory_resource>

namespace rt {

REGISTER(TextStyle)

namespace {

// At font size 1. These values center capitals and Korean syllables in the line.
constexpr float lineHeight = 1.2f, ascent = 0.945f;
constexpr float underlineDrop = 0.13f, underlineThickness = 0.055f;
constexpr float slack = 0.05f;  // tolerance, so that a text fits its own measured width

std::vector<Shared<Sprite>> textSprites;
constexpr unsigned starColors[] = {0xFFFFFF, 0x5BD08C, 0x58B4F2, 0xFF9A4A, 0xC58BF0, 0xFFD257, 0xF2645F, 0xFF9AD5};

// U+200B has no width but allows a line break. The newline character is not a space here;
// BreakLines handles it first.
bool IsSpace(char32_t c) { return c == ' ' || c == 0x3000 || c == 0x200B; }
bool IsWide(char32_t c) { return c >= 0x1100; }
bool IsIdeograph(char32_t c) {
    return (c >= 0x2E80 && c < 0xA4D0 && c != 0x3000) || (c >= 0xF900 && c < 0xFB00) || (c >= 0xFF00 && c < 0xFFF0) ||
           (c >= 0x20000 && c < 0x40000);
}
bool IsOpeningPunctuation(char32_t c) { return std::u32string_view(U"（［｛「『【《〈〔").find(c) != std::u32string_view::npos; }
bool IsClosingPunctuation(char32_t c) {
    return std::u32string_view(U"）］｝」』】》〉〕、。，．！？：；・ー…ぁぃぅぇぉっゃゅょァィゥェォッャュョ,.!?:;)]}%")
               .find(c) != std::u32string_view::npos;
}
// Korean and Latin wrap at spaces; Chinese and Japanese between any characters, except around some punctuation.
bool MayBreak(char32_t before, char32_t after) {
    // No break before a space, so a run of spaces stays with the word before it, where AddLine can
    // trim it.
    if (IsSpace(after)) return false;
    if (IsSpace(before)) return true;
    return (IsIdeograph(before) || IsIdeograph(after)) && !IsOpeningPunctuation(before) && !IsClosingPunctuation(after);
}

class Shaper {
public:
    Shaper(std::string_view given, const TextStyle& style, float width)
        : style(style), width(width), text(ReadMarkup(given, {.size = style.size, .bold = style.bold}, style.markup)) {}

    TextShape Run() {
        ++TextLayout::shaped;
        // Must come before measuring: it changes characters and looks that the widths depend on.
        for (auto& span : text.spans)
            if (span.look.sprite >= 0 && !SpriteOf(span.look)) ShowStar(span);
        widths.resize(text.characters.size());
        std::size_t at = 0;
        for (auto& span : text.spans)
            while (at < span.end) at = AddPart(at, span);
        BreakLines();
        for (auto& line : lines) PlaceLine(line);
        // Two lines of size 10 without extra spacing are 12 high each: the last top is -12, so the
        // size is 24. An empty text still gets a line, for the caret, but adds no height.
        if (!text.characters.empty()) shape.size.y = shape.lines.back().height - shape.lines.back().top;
        shape.offsets = std::move(text.offsets);
        return std::move(shape);
    }

private:
    // A run of characters with the same style and face.
    struct Part {
        std::size_t first, end;
        const SpanStyle& look;
        GlyphChoice choice;
        std::size_t firstGlyph, endGlyph;
    };
    struct Line {
        std::size_t first, end, next;  // end to next is invisible: spaces or the line break
        float width;
        bool last;  // last line of its paragraph
    };

    // Takes the longest stretch from first that one face can draw and returns its end, where the
    // next part starts. A sprite or a line break is a part of one character.
    std::size_t AddPart(std::size_t first, const MarkedText::Span& span) {
        std::u32string_view characters = text.characters;
        Part part{first, first + 1, span.look, {}, glyphs.size(), glyphs.size()};
        if (auto sprite = SpriteOf(span.look)) {
            widths[first] = span.look.size * (sprite->size.y > 0 ? sprite->size.x / sprite->size.y : 1);
        } else if (characters[first] != '\n') {
            part.choice = ChooseFace(style.font.get(), characters[first], span.look.bold);
            while (part.end < span.end && characters[part.end] != '\n' &&
                   ChooseFace(style.font.get(), characters[part.end], span.look.bold).face == part.choice.face)
                ++part.end;
            Shape(part);
        }
        parts.push_back(part);
        return part.end;
    }

    // Appends glyphs in units of font size 1 and adds their widths, at full size, to their
    // characters. Several glyphs may belong to one character; a character without its own glyph
    // keeps only the spacing.
    void Shape(Part& part) {
        auto characters = std::u32string_view(text.characters).substr(part.first, part.end - part.first);
        if (part.choice.face) part.choice.face->Shape(characters, glyphs);
        else  // estimate widths if there is no font
            for (int i = 0; i < int(characters.size()); ++i)
                glyphs.push_back({0, i, 0, 0, IsWide(characters[std::size_t(i)]) ? 1 : 0.55f});
        part.endGlyph = glyphs.size();
        float size = part.look.size;
        for (auto i = part.firstGlyph; i < part.endGlyph; ++i) {
            glyphs[i].character += int(part.first);
            widths[std::size_t(glyphs[i].character)] += glyphs[i].width * size;
        }
        // Spacing is in hundredths of the font size: 10 at size 20 adds 2.
        for (auto i = part.first; i < part.end; ++i) widths[i] += style.characterSpacing / 100 * size;
    }

    // Fills lines greedily. With a width of 10 and characters 3 wide, "ab cd" reaches 12 at c, so
    // the line ends at the last break, before c, and measuring starts again there. The trimmed
    // line is 6 wide.
    void BreakLines() {
        auto& characters = text.characters;
        std::size_t first = 0, lastBreak = 0;
        float wide = 0, paragraph = 0;
        for (std::size_t i = 0; i < characters.size(); ++i) {
            if (characters[i] == '\n') {
                AddLine(first, i, i + 1, true);
                first = i + 1;
                wide = 0;
                continue;
            }
            if (i > first && MayBreak(characters[i - 1], characters[i])) lastBreak = i;
            wide += widths[i];
            // Widths of 0 or less mean no wrapping. Spaces may hang over the edge, and the first
            // character of a line stays in any case, or one wider than the width would loop
            // forever.
            if (width <= 0 || wide <= width + slack || i == first || IsSpace(characters[i])) continue;
            // A break from an earlier line does not lie after first; then the word itself is cut.
            std::size_t at = lastBreak > first ? lastBreak : i;
            AddLine(first, at, at, false);
            wide = 0;
            first = at;
            i = at - 1;
        }
        // Also runs for an empty text or after a final line break, so there is at least one line.
        AddLine(first, characters.size(), characters.size(), true);
        for (std::size_t i = 0; i < characters.size(); ++i) {
            paragraph = characters[i] == '\n' ? 0 : paragraph + widths[i];
            shape.unbrokenWidth = std::max(shape.unbrokenWidth, paragraph);
        }
    }

    // Trims trailing spaces only where the text was wrapped; at the end of a paragraph they count.
    // The widest line must be known before PlaceLine aligns any, so all lines are added first.
    void AddLine(std::size_t first, std::size_t end, std::size_t next, bool last) {
        while (!last && end > first && IsSpace(text.characters[end - 1])) --end;
        float wide = 0;
        for (auto i = first; i < end; ++i) wide += widths[i];
        lines.push_back({first, end, next, wide, last});
        shape.size.x = std::max(shape.size.x, wide);
    }

    // Must be called in line order: it starts below the previous line and moves part only
    // forwards. The largest run sets the height of the line.
    void PlaceLine(const Line& line) {
        while (part < parts.size() && parts[part].end <= line.first) ++part;
        // No run is left for an empty text or after a final line break.
        float size = part < parts.size() ? 0 : style.size;
        for (auto i = part; i < parts.size() && parts[i].first < line.next; ++i) size = std::max(size, parts[i].look.size);
        float top = 0;
        if (!shape.lines.empty()) top = shape.lines.back().top - shape.lines.back().height - style.lineSpacing / 100 * style.size;
        float room = (width > 0 ? width : shape.size.x) - line.width, x = 0, stretch = 0;
        if (style.align == HorizontalAlign::Center) x = room / 2;
        if (style.align == HorizontalAlign::Right) x = room;
        if (style.align == HorizontalAlign::Justified && !line.last) stretch = StretchOfSpaces(line, room);
        shape.lines.push_back({top, size * lineHeight, x, int(line.first), int(line.end)});
        // Trimmed spaces and the line break get places too, which keeps places parallel to the
        // characters.
        for (auto i = line.first; i < line.next; ++i) {
            float end = x + widths[i] + (i < line.end && IsSpace(text.characters[i]) ? stretch : 0);
            shape.places.push_back({x, end, int(shape.lines.size()) - 1});
            x = end;
        }
        for (auto i = part; i < parts.size() && parts[i].first < line.end; ++i) PlacePart(parts[i], line, top - size * ascent);
    }

    // Shares the free room among the spaces: 12 units over 3 spaces widen each by 4. The line then
    // fills the whole width, so the text's size does too.
    float StretchOfSpaces(const Line& line, float room) {
        auto spaces = std::count_if(text.characters.begin() + std::ptrdiff_t(line.first),
                                    text.characters.begin() + std::ptrdiff_t(line.end), IsSpace);
        if (!spaces) return 0;
        shape.size.x = width;
        return room / float(spaces);
    }

    void PlacePart(const Part& part, const Line& line, float baseline) {
        auto first = std::max(part.first, line.first), end = std::min(part.end, line.end);
        auto& look = part.look;
        float size = look.size, left = shape.places[first].x, right = shape.places[end - 1].end;
        if (auto sprite = SpriteOf(look)) shape.images.push_back({sprite, {left, baseline - 0.15f * size, right - left, size}});
        if (look.underlined) {
            Rect place{left, baseline - underlineDrop * size, right - left, underlineThickness * size};
            shape.underlines.push_back({place, look.colored, look.color});
        }
        if (look.link >= 0) shape.links.push_back({int(first), int(end), text.links[std::size_t(look.link)]});
        if (!part.choice.face) return;

        // Needs the run's glyphs sorted by character; finds the first one on this line.
        auto glyph = std::ranges::lower_bound(std::span(glyphs).subspan(part.firstGlyph, part.endGlyph - part.firstGlyph),
                                              int(first), {}, &FontFace::Shaped::character);
        auto begin = shape.glyphs.size();
        int character = -1;
        float pen = 0;
        for (auto i = std::size_t(&*glyph - glyphs.data()); i < part.endGlyph && glyphs[i].character < int(end); ++i) {
            auto& g = glyphs[i];
            // Each character starts at its place, which includes alignment, spacing and stretched
            // spaces; further glyphs of the same character follow at their own widths.
            if (std::exchange(character, g.character) != g.character) pen = shape.places[std::size_t(character)].x;
            shape.glyphs.push_back({pen + g.x * size, baseline + g.y * size, g.glyph});
            pen += g.width * size;
        }
        shape.pieces.push_back({part.choice.face->shared_from_this(), std::uint32_t(begin),
                                std::uint32_t(shape.glyphs.size() - begin), size, baseline, part.choice.thicker, look.colored,
                                look.color});
    }

    static Shared<Sprite> SpriteOf(const SpanStyle& look) {
        auto number = std::size_t(look.sprite);
        return look.sprite >= 0 && number < textSprites.size() ? textSprites[number] : nullptr;
    }

    // Finds the span's start from the end of the span before it in memory, so span must be an
    // element of text.spans. The number of characters stays the same, which keeps the offsets
    // valid.
    void ShowStar(MarkedText::Span& span) {
        auto first = &span == &text.spans.front() ? 0 : (&span - 1)->end;
        std::fill(text.characters.begin() + std::ptrdiff_t(first), text.characters.begin() + std::ptrdiff_t(span.end), U'★');
        span.look.color = Color::Hex(starColors[std::size_t(span.look.sprite) % std::size(starColors)]);
        span.look.colored = true;
        span.look.sprite = -1;
    }

    const TextStyle& style;
    const float width;
    MarkedText text;
    std::vector<float> widths;  // per character
    std::vector<FontFace::Shaped> glyphs;
    std::vector<Part> parts;
    std::vector<Line> lines;
    std::size_t part = 0;  // first run of the line being positioned
    TextShape shape;
};

// A two-generation cache of shaped texts. An entry is evicted if unused while half the capacity is refilled.
class Cache {
public:
    struct Key {
        std::string_view text;
        const TextStyle& style;
        float width;
    };
    // A hit in the old generation is also put into the recent one. Once the recent one passes
    // 200,000 characters it becomes the old one, and the former old entries go.
    Shared<const TextShape> Get(const Key& key) {
        if (auto found = recent.find(key); found != recent.end()) return found->second;
        auto kept = old.find(key);
        auto shape = kept != old.end() ? kept->second : MakeShared<const TextShape>(Shaper(key.text, key.style, key.width).Run());
        characters += key.text.size() + 32;
        if (characters > capacity / 2) {
            old = std::move(recent);
            recent.clear();
            characters = key.text.size();
        }
        recent.emplace(Entry{std::string(key.text), key.style, key.width}, shape);
        return shape;
    }
    void Clear() {
        recent.clear();
        old.clear();
        characters = 0;
    }

private:
    static constexpr std::size_t capacity = 400'000;  // in characters, about 30 bytes each
    struct Entry {
        std::string text;
        TextStyle style;
        float width;
        operator Key() const { return {text, style, width}; }
    };
    struct Hash {
        using is_transparent = void;
        std::size_t operator()(const Key& k) const {
            auto hash = std::hash<std::string_view>()(k.text);
            for (float number : {k.style.size, k.width, k.style.characterSpacing})
                hash = hash * 1099511628211u ^ std::hash<float>()(number);
            return hash;
        }
    };
    struct Equal {
        using is_transparent = void;
        // Colors are not compared, since ShapedText takes them from the style, so labels of
        // different colors share a shape. A style field that affects shaping has to be compared
        // here.
        bool operator()(const Key& a, const Key& b) const {
            auto &s = a.style, &t = b.style;
            return a.text == b.text && a.width == b.width && s.size == t.size && s.font == t.font && s.bold == t.bold &&
                   s.markup == t.markup && s.characterSpacing == t.characterSpacing && s.lineSpacing == t.lineSpacing &&
                   s.align == t.align;
        }
    };
    using Map = std::unordered_map<Entry, Shared<const TextShape>, Hash, Equal>;
    Map recent, old;
    std::size_t characters = 0;
};

Cache& Shapes() {
    static auto& cache = *new Cache;
    return cache;
}

}  // namespace

// Pooled, because every measurement and every label change creates one.
Shared<const TextLayout> TextLayout::Make(std::string_view text, const TextStyle& style, float width) {
    // The pool takes no locks, so layouts must not be made or released on two threads at once.
    static auto& pool = *new std::pmr::unsynchronized_pool_resource;  // leaked: some texts outlive static destruction
    return std::allocate_shared<ShapedText>(std::pmr::polymorphic_allocator<ShapedText>(&pool),
                                            Shapes().Get({text, style, std::max(width, 0.f)}), style);
}

// Layouts already made keep their shape through shared ownership; only new ones are shaped again.
void ClearTextCache() {
    Shapes().Clear();
    ++TextLayout::generation;
    ++World::changes;
}

void SetTextSprites(std::vector<Shared<Sprite>> sprites) {
    if (sprites.empty() && textSprites.empty()) return;
    textSprites = std::move(sprites);
    ClearTextCache();
}

ShapedText::ShapedText(Shared<const TextShape> s, const TextStyle& style)
    : shape(std::move(s)), top(style.color), bottom(style.shaded ? style.bottom : style.color) {
    size = shape->size;
    unbrokenWidth = shape->unbrokenWidth;
    characters = int(shape->places.size());
    lines = characters ? int(shape->lines.size()) : 0;
}

// Past the last character the caret stands at its end, or at the start of the empty last line if
// the text ends with a line break.
Rect ShapedText::Caret(int character) const {
    auto& places = shape->places;
    auto* line = &shape->lines.back();
    float x = line->left;
    if (character < characters) {
        auto& place = places[std::size_t(std::max(character, 0))];
        line = &shape->lines[std::size_t(place.line)];
        x = place.x;
    } else if (line->first < characters) {
        x = places.back().end;
    }
    return {x, line->top - line->height, 0, line->height};
}

const TextShape::Line& ShapedText::LineAt(float y) const {
    for (auto& line : shape->lines)
        if (y > line.top - line.height) return line;
    return shape->lines.back();
}

// The middle of a character decides: with a place from 10 to 20, x = 14 gives that character and
// 16 the next.
int ShapedText::CharacterAt(Vector2 point) const {
    auto& line = LineAt(point.y);
    for (int i = line.first; i < line.end; ++i) {
        auto& place = shape->places[std::size_t(i)];
        if (point.x < (place.x + place.end) / 2) return i;
    }
    return line.end;
}

std::size_t ShapedText::Offset(int character) const { return shape->offsets[std::size_t(std::clamp(character, 0, characters))]; }

// A link has one entry per run and line, so one that wraps is tested as several rectangles.
std::string_view ShapedText::LinkAt(Vector2 point) const {
    for (auto& link : shape->links) {
        auto &first = shape->places[std::size_t(link.first)], &last = shape->places[std::size_t(link.end) - 1];
        auto& line = shape->lines[std::size_t(first.line)];
        if (Rect{first.x, line.top - line.height, last.end - first.x, line.height}.Contains(point)) return link.id;
    }
    return {};
}

}  // namespace rt
