#include "runtime/base/utf8.h"

namespace rt {

char32_t TakeCharacter(std::string_view& text) {
    auto byte = [&](std::size_t i) { return i < text.size() ? static_cast<unsigned char>(text[i]) : 0u; };
    unsigned first = byte(0);
    std::size_t length = first < 0x80 ? 1 : first < 0xC2 ? 0 : first < 0xE0 ? 2 : first < 0xF0 ? 3 : first < 0xF5 ? 4 : 0;
    char32_t character = length == 1 ? first : first & (0x7Fu >> length);
    for (std::size_t i = 1; i < length; ++i) {
        if ((byte(i) & 0xC0) != 0x80) length = 0;
        character = character << 6 | (byte(i) & 0x3F);
    }
    static constexpr char32_t least[] = {0, 0, 0x80, 0x800, 0x10000};
    bool sound = length && character >= least[length] && character <= 0x10FFFF && (character < 0xD800 || character > 0xDFFF);
    text.remove_prefix(sound ? length : 1);
    return sound ? character : 0xFFFD;
}

void AppendCharacter(std::string& text, char32_t c) {
    if (c < 0x80) {
        text += char(c);
        return;
    }
    int more = c < 0x800 ? 1 : c < 0x10000 ? 2 : 3;
    text += char((0xF00u >> more & 0xFF) | c >> (6 * more));
    while (more-- > 0) text += char(0x80 | (c >> (6 * more) & 0x3F));
}

}  // namespace rt
