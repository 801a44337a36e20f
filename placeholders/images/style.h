// Colors used by placeholder images. The style of screens is defined in content/kit/theme.xml.
#pragma once
#include "runtime/base/math.h"

namespace rt::style {

inline constexpr Color ink = Color::Hex(0xF1F4FB), shade = Color::Hex(0x060A16), clear{1, 1, 1, 0};

// The background of a panel or control.
struct Surface {
    Color top, bottom, edge;
    float radius = 0, border = 2;
    float step = 0;    // depth of the raised lower edge of a button
    float shadow = 0;  // blur radius of the drop shadow
};

}  // namespace rt::style
