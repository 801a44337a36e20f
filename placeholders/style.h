// What the drawn pictures need to know of the look. The look of screens is in content/kit/theme.xml.
#pragma once
#include "runtime/base/math.h"

namespace rt::style {

inline constexpr Color ink = Color::Hex(0xF1F4FB), gold = Color::Hex(0xFFD47A), shade = Color::Hex(0x060A16), clear{1, 1, 1, 0};

// What texts and controls lie on.
struct Surface {
    Color top, bottom, edge;
    float radius = 0, border = 2;
    float step = 0;    // how far its lower edge stands out: what can be pressed
    float shadow = 0;  // how soft its shadow is: what lies above the rest
};

}  // namespace rt::style
