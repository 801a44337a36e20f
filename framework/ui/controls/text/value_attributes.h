// UI attributes for enumeration members: message ids, sizes and colors. See ATTRIBUTES in enum_utils.h.
// Colors are strings such as "#FBCA56" or "#FBCA56FF"; an invalid one is logged and becomes white.
#pragma once
#include <string>
#include <vector>
#include "framework/core/utils/enum_utils.h"
#include "framework/forward.h"
#include "runtime/base/math.h"

namespace Norvane {

struct StringAttribute {
    std::string_view Value;  // most often a message id
};
struct IntegerAttribute {
    int Value;
};
// Unused interface (docs/architecture.md)
struct FloatAttribute {
    float FloatValue;
};
struct ColorAttribute {
    constexpr ColorAttribute(float r, float g, float b, float a) : Value{r, g, b, a} {}
    Color Value;
};

struct ColorGradient {
    Color topLeft, topRight, bottomLeft, bottomRight;
};
struct ColorGradientAttribute {
    ColorGradientAttribute(std::string_view top, std::string_view bottom) : ColorGradientAttribute(top, top, bottom, bottom) {}
    ColorGradientAttribute(std::string_view topLeft, std::string_view topRight, std::string_view bottomLeft,
                           std::string_view bottomRight);
    ColorGradient Value;
};

// A text color: solid, or a vertical gradient.
class TextColorAttribute {
public:
    TextColorAttribute(std::string_view color);
    TextColorAttribute(std::string_view top, std::string_view bottom);
    TextColorAttribute(std::string_view topLeft, std::string_view topRight, std::string_view bottomLeft,
                       std::string_view bottomRight);

    void SetColor(Label& label) const;
    const std::string& GetHexString() const { return HexColors[0]; }  // for <color> markup

    const std::vector<std::string> HexColors;

private:
    const bool useSolidColor;
    const Color solidColor;
    const ColorGradient gradientColor;
};

}  // namespace Norvane
