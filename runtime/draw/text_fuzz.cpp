/*
 * Lays out arbitrary bytes as text, then walks the caret from the first character to past the last
 * and aborts if a position, text offset or hit test leaves its range.
 */
#include "runtime/draw/text_layout.h"

#include <cstdlib>

// The first bytes select a style, the rest is the text. Carets must stay inside the text for any markup.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    using namespace rt;
    if (size < 3) return 0;
    TextStyle style{.size = float(data[0] % 50 + 8), .markup = data[1] % 4 != 0, .characterSpacing = float(data[1]) - 100};
    style.align = HorizontalAlign(data[1] % 4);
    std::string_view text(reinterpret_cast<const char*>(data) + 3, size - 3);
    auto layout = TextLayout::Make(text, style, float(data[2]) * 3);
    std::size_t offset = 0;
    for (int i = 0; i <= layout->characters; ++i) {
        Rect caret = layout->Caret(i);
        // y runs from 0 at the top of the text downwards to negative values.
        if (!std::isfinite(caret.x) || caret.y > 0 || caret.y < -layout->size.y - caret.height - 1) std::abort();
        // Offsets may repeat but not go back as the caret advances.
        if (layout->Offset(i) < offset || layout->Offset(i) > text.size()) std::abort();
        offset = layout->Offset(i);
        int back = layout->CharacterAt({caret.x, caret.y + caret.height / 2});
        if (back < 0 || back > layout->characters) std::abort();
        layout->LinkAt(caret.Center());
    }
    return 0;
}
