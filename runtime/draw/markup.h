// What a text's tags say: <color=red>, <#FF8000>, <size=40>, <size=80%>, <b>, <u>, <link="id">, <sprite=3>, and their ends.
// Anything else in angle brackets is text. An end without a beginning is dropped, a beginning without an end lasts.
// <lt> is a plain "<", for texts that must not have tags.
#pragma once
#include <string>
#include <vector>
#include "runtime/base/math.h"

namespace rt {

struct TextLook {
    float size = 30;
    bool bold = false, underlined = false;
    bool colored = false;  // else it has the text's own colour
    Color color;
    int link = -1;    // its place among the links
    int sprite = -1;  // the number that stands here
    friend bool operator==(const TextLook&, const TextLook&) = default;
};

constexpr char32_t spriteCharacter = 0xFFFC;

struct MarkedText {
    std::u32string characters;
    std::vector<std::uint32_t> offsets;  // of each in the text, and of its end
    struct Span {
        std::size_t end;  // of the characters that look so
        TextLook look;
    };
    std::vector<Span> spans;
    std::vector<std::string> links;
};

// For what players write, before it becomes a part of a text with tags: a label shows it as it stands.
std::string EscapeMarkup(std::string_view text);

MarkedText ReadMarkup(std::string_view text, const TextLook& look, bool tags);

}  // namespace rt
