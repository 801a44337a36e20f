// What is attached to the members of enumerations for screens: message ids, sizes and colours. See ATTRIBUTES in enum_utils.h.
// Colours are texts such as "#FBCA56" or "#FBCA56FF"; one that cannot be read is white, and logged.
#pragma once
#include <string>
#include <vector>
#include "framework/core/utils/enum_utils.h"
#include "runtime/base/math.h"

namespace rt {
class Label;
}

namespace Norvane {

struct StringAttribute {
    std::string_view Value;  // most often a message id
};
struct IntegerAttribute {
    int Value;
};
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

// How a text is coloured: evenly, or shaded from top to bottom.
class TextColorAttribute {
public:
    TextColorAttribute(std::string_view color);
    TextColorAttribute(std::string_view top, std::string_view bottom);
    TextColorAttribute(std::string_view topLeft, std::string_view topRight, std::string_view bottomLeft,
                       std::string_view bottomRight);

    void SetColor(Label& label) const;
    const std::string& GetHexString() const { return HexColors[0]; }  // for the colour tags of a text

    const std::vector<std::string> HexColors;

private:
    const bool useSolidColor;
    const Color solidColor;
    const ColorGradient gradientColor;
};

}  // namespace Norvane
