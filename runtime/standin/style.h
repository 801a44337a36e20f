// How everything looks that has no art of its own: colours, sizes and radii, in canvas units.
#pragma once
#include "runtime/base/math.h"

namespace rt::style {

// Texts
inline constexpr Color ink = Color::Hex(0xF1F4FB), soft = Color::Hex(0xAEBAD6), faint = Color::Hex(0x7C8AAB);
inline constexpr Color gold = Color::Hex(0xFFD47A), good = Color::Hex(0x7FE0B2), bad = Color::Hex(0xFF8B87);
inline constexpr Color onGold = Color::Hex(0x3B2604);
inline constexpr float small = 25, text = 28, control = 30, heading = 32, name = 38, title = 46;  // nothing is smaller

// What texts and controls lie on.
struct Surface {
    Color top, bottom, edge;
    float radius = 0, border = 2;
    float step = 0;    // how far its lower edge stands out: what can be pressed
    float shadow = 0;  // how soft its shadow is: what lies above the rest
};
inline constexpr Color clear{1, 1, 1, 0};
inline constexpr Surface nothing{clear, clear, clear, 0, 0};
inline constexpr Surface ground{Color::Hex(0x1D2742), Color::Hex(0x0F1527), {}, 0, 0};
inline constexpr Surface panel{Color::Hex(0x2A3553), Color::Hex(0x212A44), Color::Hex(0x42507A), 20, 2, 0, 16};
inline constexpr Surface card{Color::Hex(0x34415F), Color::Hex(0x283350), Color::Hex(0x4C5C88), 16, 2, 0, 8};
inline constexpr Surface row{Color::Hex(0x323E5D), Color::Hex(0x2A3552), Color::Hex(0x475680), 14};
inline constexpr Surface picked{Color::Hex(0x3F5286), Color::Hex(0x33446F), gold, 14, 3};
inline constexpr Surface well{Color::Hex(0x182036), Color::Hex(0x1A233B), Color::Hex(0x333F60), 12};
inline constexpr Surface glass{Color::Hex(0x141C33, .86f), Color::Hex(0x1C2644, .86f), Color::Hex(0x42507A), 22};  // over a scene
inline constexpr Surface track{Color::Hex(0x141B2E), Color::Hex(0x1B2439), Color::Hex(0x45547E), 999};
inline constexpr Surface plain{Color::Hex(0x51628F), Color::Hex(0x3F4E77), Color::Hex(0x7185B8), 18, 2, 4};
inline constexpr Surface main{Color::Hex(0xFFD772), Color::Hex(0xF0A438), Color::Hex(0xFFE9A8), 18, 2, 4};
inline constexpr Surface danger{Color::Hex(0xD9655F), Color::Hex(0xB4433F), Color::Hex(0xF29A92), 18, 2, 4};
inline constexpr Surface chip{Color::Hex(0x303C5C), Color::Hex(0x2A3552), Color::Hex(0x4A5A86), 999};
inline constexpr Surface chipOn{Color::Hex(0xFFD772), Color::Hex(0xF0A438), Color::Hex(0xFFE9A8), 999};
inline constexpr Surface pickedChip{picked.top, picked.bottom, picked.edge, 999, 3};
inline constexpr Color shade = Color::Hex(0x060A16);  // shadows, and what dims the screen behind a window

// Measures
inline constexpr float buttonHeight = 76, smallButtonHeight = 62, chipHeight = 60, tabHeight = 68, headerHeight = 84;
inline constexpr float marginX = 48, marginY = 26, panelPadding = 26, gap = 16;
inline constexpr float dialogWidth = 960, windowWidth = 1000, sideWidth = 600, stripWidth = 300;

}  // namespace rt::style
