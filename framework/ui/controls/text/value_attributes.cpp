/*
 * Converts colour strings into the values of the gradient and text colour attributes, and puts
 * such a colour on a label. Each constructor reads its strings through ReadColor, and the text
 * attribute also keeps the strings themselves for markup. SetColor then works from the finished
 * colours alone.
 */
#include "framework/ui/controls/text/value_attributes.h"

#include "runtime/base/log.h"
#include "runtime/ui/label.h"

namespace Norvane {
namespace {

Color ReadColor(std::string_view hex) {
    Color color;
    if (!Color::Read(hex, color)) LogError("not a colour: " + std::string(hex));
    return color;
}

}  // namespace

ColorGradientAttribute::ColorGradientAttribute(std::string_view topLeft, std::string_view topRight, std::string_view bottomLeft,
                                               std::string_view bottomRight)
    : Value{ReadColor(topLeft), ReadColor(topRight), ReadColor(bottomLeft), ReadColor(bottomRight)} {}

TextColorAttribute::TextColorAttribute(std::string_view color)
    : HexColors{std::string(color)}, useSolidColor(true), solidColor(ReadColor(color)) {}

TextColorAttribute::TextColorAttribute(std::string_view top, std::string_view bottom)
    : HexColors{std::string(top), std::string(bottom)},
      useSolidColor(false),
      gradientColor(ColorGradientAttribute(top, bottom).Value) {}

TextColorAttribute::TextColorAttribute(std::string_view topLeft, std::string_view topRight, std::string_view bottomLeft,
                                       std::string_view bottomRight)
    : HexColors{std::string(topLeft), std::string(topRight), std::string(bottomLeft), std::string(bottomRight)},
      useSolidColor(false),
      gradientColor(ColorGradientAttribute(topLeft, topRight, bottomLeft, bottomRight).Value) {}

void TextColorAttribute::SetColor(Label& label) const {
    // Starting from the label's present style keeps the settings that are not changed below.
    TextStyle style = label.Style();
    style.shaded = !useSolidColor;
    // Labels support vertical gradients only, so left and right are averaged.
    style.color = useSolidColor ? Color() : Lerp(gradientColor.topLeft, gradientColor.topRight, 0.5f);
    // With two strings left equals right, so the average changes nothing; with four, a channel of
    // 1 and 0 becomes 0.5.
    style.bottom = useSolidColor ? Color() : Lerp(gradientColor.bottomLeft, gradientColor.bottomRight, 0.5f);
    label.SetStyle(style);
    // A gradient has no solid string, so this then sets the default Color.
    label.SetColor(solidColor);
}

}  // namespace Norvane
