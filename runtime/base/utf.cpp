#include "runtime/base/utf.h"

namespace rt {
namespace {

constexpr char32_t damaged = 0xFFFD;

int Units(char32_t c) { return c > 0xFFFF ? 2 : 1; }

}  // namespace

char32_t TakeCharacter(std::string_view& text) {
    auto byte = [&](std::size_t i) { return static_cast<unsigned char>(text[i]); };
    unsigned char first = byte(0);
    std::size_t more = first < 0x80 ? 0 : first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : first >= 0xC2 ? 1 : 4;
    char32_t c = more ? first & (0x3F >> more) : first;
    bool good = more < 4 && first < 0xF5 && text.size() > more;
    for (std::size_t i = 1; good && i <= more; ++i) {
        good = (byte(i) & 0xC0) == 0x80;
        c = c << 6 | (byte(i) & 0x3F);
    }
    constexpr char32_t least[] = {0, 0x80, 0x800, 0x10000};
    good = good && c >= least[more] && c <= 0x10FFFF && (c < 0xD800 || c > 0xDFFF);
    text.remove_prefix(good ? more + 1 : 1);
    return good ? c : damaged;
}

void AddCharacter(std::string& to, char32_t c) {
    if (c > 0x10FFFF || (c >= 0xD800 && c <= 0xDFFF)) c = damaged;
    auto rest = [&](int shift) { to += char(0x80 | (c >> shift & 0x3F)); };
    if (c < 0x80) {
        to += char(c);
    } else if (c < 0x800) {
        to += char(0xC0 | c >> 6);
        rest(0);
    } else if (c < 0x10000) {
        to += char(0xE0 | c >> 12);
        rest(6);
        rest(0);
    } else {
        to += char(0xF0 | c >> 18);
        rest(12);
        rest(6);
        rest(0);
    }
}

int Utf16Length(std::string_view text) {
    int units = 0;
    while (!text.empty()) units += Units(TakeCharacter(text));
    return units;
}

std::size_t Utf16Offset(std::string_view text, int units) {
    auto rest = text;
    while (!rest.empty()) {
        auto next = rest;
        units -= Units(TakeCharacter(next));
        if (units < 0) break;
        rest = next;
    }
    return text.size() - rest.size();
}

std::string_view Utf16Substring(std::string_view text, int from, int count) {
    std::size_t begin = Utf16Offset(text, from), end = Utf16Offset(text, from + count);
    return text.substr(begin, end > begin ? end - begin : 0);
}

std::string_view WithoutByteOrderMark(std::string_view text) { return text.substr(text.starts_with("\xEF\xBB\xBF") ? 3 : 0); }

}  // namespace rt
