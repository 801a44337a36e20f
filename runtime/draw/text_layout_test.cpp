/*
 * Checks text layout from the outside: sizes, line breaks, alignment, carets and hit tests, the
 * shaping cache, and then the tag parser on its own. The layout tests build a TextLayout with Make
 * and read its sizes and caret rectangles, so a new line shows up as a drop in a caret's y. The
 * cache test replaces the global fallback fonts and leaves an empty list behind.
 */
#include "runtime/draw/text_layout.h"

#include "runtime/draw/markup.h"
#include "runtime/draw/text_shape.h"

#include <gtest/gtest.h>

namespace rt {
namespace {

// The wrapped text, with "/" between lines.
std::string Lines(std::string_view text, float width, TextStyle style = {.size = 20}) {
    auto layout = TextLayout::Make(text, style, width);
    std::string all;
    // Starts above every caret, since y is never positive. Below, a character index also serves as
    // a byte index into the text, so this works for ASCII without tags.
    float top = 1;
    for (int i = 0; i < layout->characters; ++i) {
        float now = layout->Caret(i).y;
        if (now < top && i > 0) all += '/';
        top = std::min(top, now);
        all += text[std::size_t(i)];
    }
    return all;
}

TEST(TextLayoutTest, WidthsAddUp) {
    TextStyle style{.size = 20};
    float one = TextLayout::Make("한", style)->size.x, last = 0;
    EXPECT_GT(one, 15);
    // A syllable takes 3 bytes in UTF-8, so size / 3 counts them. The last round has 57 bytes,
    // which leaves the width of 19 syllables in `last`, to compare with the wrapped text below.
    for (std::string text; text.size() < 60; text += "한") {
        float wide = TextLayout::Make(text, style)->size.x;
        EXPECT_NEAR(wide, one * float(text.size()) / 3, 0.1f);
        last = wide;
    }
    auto broken = TextLayout::Make("한한한한한한한한한한한한한한한한한한한", style, 100);
    EXPECT_NEAR(broken->unbrokenWidth, last, 0.1f);
    EXPECT_LE(broken->size.x, 100.1f);
    EXPECT_EQ(broken->lines, 4);
    // A line is 1.2 times the font size high: 1.2 * 20 = 24.
    EXPECT_NEAR(broken->size.y, 4 * 24, 0.1f);
    EXPECT_NEAR(TextLayout::Make("한", {.size = 40})->size.x, 2 * one, 0.1f);
}

TEST(TextLayoutTest, WrapsAtValidBreakPoints) {
    EXPECT_EQ(Lines("one two three", 80), "one two /three");
    EXPECT_EQ(Lines("one two three", 0), "one two three");
    EXPECT_EQ(Lines("one\ntwo\n", 0), "one\n/two\n");
    // A word wider than the box first moves to a new line and is then split between characters.
    EXPECT_EQ(Lines("a incomprehensible", 80), "a /incompr/ehensibl/e");
    struct {
        const char* text;
        std::vector<int> starts;  // of the lines after the first
    } cases[] = {{"별빛 기사 아린", {6}}, {"漢字交文中。也", {4}}, {"漢字交文。中也", {3}}};
    // At size 20, a width of 85 holds four of these Chinese characters, so 中 at index 4 starts the
    // second line. In the last text index 4 is a full stop, which may not start a line, so 文 at
    // index 3 moves down with it.
    for (auto& c : cases) {
        auto layout = TextLayout::Make(c.text, {.size = 20}, 85);
        std::vector<int> starts;
        for (int i = 1; i < layout->characters; ++i)
            if (layout->Caret(i).y < layout->Caret(i - 1).y) starts.push_back(i);
        EXPECT_EQ(starts, c.starts) << c.text;
    }
    // A text always fits its own measured width.
    for (auto* text : {"Ready to go 12,480", "전투력 순위 상승", "a"}) {
        // Wrapping at exactly the measured width is the edge case: a small rounding difference
        // would push the end onto a second line.
        auto free = TextLayout::Make(text, {.size = 27});
        EXPECT_EQ(TextLayout::Make(text, {.size = 27}, free->unbrokenWidth)->lines, 1) << text;
    }
}

TEST(TextLayoutTest, AlignsLines) {
    // The first line and its break take indices 0 to 9, so character 10 is the first i of the
    // second line.
    auto left = [](HorizontalAlign align, int character) {
        return TextLayout::Make("wide line\nii", {.size = 20, .align = align}, 300)->Caret(character).x;
    };
    EXPECT_EQ(left(HorizontalAlign::Left, 10), 0);
    EXPECT_GT(left(HorizontalAlign::Right, 10), 280);
    EXPECT_NEAR(left(HorizontalAlign::Center, 10), 145, 5);
    auto justified = TextLayout::Make("aa aa aaaaaaa aa", {.size = 20, .align = HorizontalAlign::Justified}, 120);
    EXPECT_EQ(justified->lines, 2);
    EXPECT_NEAR(justified->size.x, 120, 0.1f);
}

TEST(TextLayoutTest, HitTestingInvertsCaretPositions) {
    auto layout = TextLayout::Make("게임 <color=red>start</color>\n<link=\"shop\">가기</link> x", {.size = 30});
    EXPECT_EQ(layout->characters, 13);
    for (int i = 0; i <= layout->characters; ++i) {
        Rect caret = layout->Caret(i);
        // A caret's y is its lower edge, so 10 above it lies inside the line.
        EXPECT_EQ(layout->CharacterAt({caret.x + 0.5f, caret.y + 10}), i) << i;
    }
    // A point outside snaps to the end of the nearest line. On the first line that is 8, before
    // the line break, as 9 already belongs to the second.
    EXPECT_EQ(layout->CharacterAt({5000, 5000}), 8);
    EXPECT_EQ(layout->CharacterAt({5000, -5000}), 13);
    EXPECT_EQ(layout->Offset(1), 3u);
    // Seven bytes for 게임 and the space, eleven for the tag and one for the s make 19.
    EXPECT_EQ(layout->Offset(4), 19u);  // after the tag
    EXPECT_EQ(layout->LinkAt({10, -50}), "shop");
    EXPECT_EQ(layout->LinkAt({10, -10}), "");
    auto empty = TextLayout::Make("", {.size = 30});
    EXPECT_EQ(empty->size.y, 0);
    EXPECT_EQ(empty->Caret(0).height, 36);
    EXPECT_LT(TextLayout::Make("a\n", {.size = 30})->Caret(2).y, -40);
}

TEST(TextLayoutTest, ASyllableThatAFontLeavesEmptyComesFromTheNext) {
    // A null font selects the fallback list. 가 gives the usual face, and the rare syllable must
    // come from another one in both weights.
    for (bool bold : {false, true})
        EXPECT_NE(ChooseFace(nullptr, U'뙇', bold).face, ChooseFace(nullptr, U'가', bold).face) << bold;
}

TEST(TextLayoutTest, EqualTextsAreShapedOnce) {
    TextStyle style{.size = 31};
    TextLayout::Make("once", style);
    int before = TextLayout::shaped;
    // Color must not be part of the cache key, so this call has to reuse the shape.
    style.color = {1, 0, 0, 0.5f};
    TextLayout::Make("once", style);
    EXPECT_EQ(TextLayout::shaped, before);
    // Setting the fonts discards cached shapes, even if the list names just the standard font,
    // which is searched anyway.
    SetFallbackFonts({StandardFont()});
    TextLayout::Make("once", style);
    EXPECT_EQ(TextLayout::shaped, before + 1);
    SetFallbackFonts({});
}

// Prints each span with its flags: c color, b bold, u underline, l link, a sprite index, and a non-default size.
std::string Marked(std::string_view text) {
    auto marked = ReadMarkup(text, {.size = 20}, true);
    std::string all;
    // Carries over from span to span, because a span begins where the one before ended.
    std::size_t at = 0;
    for (auto& span : marked.spans) {
        auto& look = span.look;
        std::string marks = std::string(look.colored ? "c" : "") + (look.bold ? "b" : "") + (look.underlined ? "u" : "");
        if (look.link >= 0) marks += "l" + marked.links[std::size_t(look.link)];
        if (look.sprite >= 0) marks += std::to_string(look.sprite);
        if (look.size != 20) marks += std::to_string(int(look.size));
        all += "[" + marks + (marks.empty() ? "" : ":");
        // The cast keeps the low byte: ASCII stays as it is, and U+FFFD, which replaces an invalid
        // byte, prints as FD.
        for (; at < span.end; ++at) all += marked.characters[at] == spriteCharacter ? '*' : char(marked.characters[at]);
        all += "]";
    }
    return all;
}

TEST(MarkupTest, ParsesKnownTagsAndKeepsTheRest) {
    // Percent sizes refer to the text's own size, not the enclosing tag: 50% inside size 50 gives
    // 10, half of 20. Closing tags need not nest, and one without an opening tag vanishes, while
    // malformed tags stay in the text.
    struct {
        const char *text, *marked;
    } cases[] = {
        {"a<color=#FF0000>b<b>c</color>d</b>e", "[a][c:b][cb:c][b:d][e]"},
        {"<#00FF00>a</color><color=\"red\">b", "[c:a][c:b]"},
        {"<size=50>a<size=50%>b</size>c</size><size=+4>d", "[50:a][10:b][50:c][24:d]"},
        {"<u><link=\"http://x.y/?a=b\">go</link></u>", "[ulhttp://x.y/?a=b:go]"},
        {"<sprite=3><sprite=12>", "[3:*][12:*]"},
        {"</color></b>a</size>", "[a]"},
        {"1 < 2 <b <i>x</i> <color=none> <size=nan> <sprite=-1> <", "[1 < 2 <b <i>x</i> <color=none> <size=nan> <sprite=-1> <]"},
        {"\xFF", "[\xFD]"},
    };
    for (auto& c : cases) EXPECT_EQ(Marked(c.text), c.marked) << c.text;
    EXPECT_EQ(ReadMarkup("<b>x</b>", {}, false).characters, U"<b>x</b>");
}

}  // namespace
}  // namespace rt
