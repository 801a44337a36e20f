// Rich text tags: <color=red>, <#FF8000>, <size=40>, <size=80%>, <b>, <u>, <link="id">, <sprite=3>, and their closing tags.
// Unknown tags are literal text. An unmatched closing tag is ignored; an unclosed tag lasts to the end.
// <lt> is an escaped "<".
#pragma once
#include <string>
#include <vector>
#include "runtime/base/math.h"

namespace rt {

struct SpanStyle {
    float size = 30;
    bool bold = false, underlined = false;
    bool colored = false;  // otherwise the text's default color applies
    Color color;
    int link = -1;    // index into MarkedText::links
    int sprite = -1;  // inline sprite index
    friend bool operator==(const SpanStyle&, const SpanStyle&) = default;
};

constexpr char32_t spriteCharacter = 0xFFFC;

struct MarkedText {
    std::u32string characters;
    std::vector<std::uint32_t> offsets;  // byte offset of each character in the source, plus the end
    struct Span {
        std::size_t end;  // one past the span's last character
        SpanStyle look;
    };
    std::vector<Span> spans;
    std::vector<std::string> links;
};

// Escapes player input so that a rich text label shows it literally.
std::string EscapeMarkup(std::string_view text);

MarkedText ReadMarkup(std::string_view text, const SpanStyle& look, bool tags);

}  // namespace rt
