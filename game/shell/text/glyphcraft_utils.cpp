#include "game/shell/text/glyphcraft_utils.h"

#include "framework/core/utils/plinth_utils.h"
#include "runtime/ui/label.h"

#include "game/tables/tokens.h"

namespace game {
namespace {

void SetGradient(Label& label, bool shaded, Color top, Color bottom) {
    auto style = label.Style();
    style.shaded = shaded;
    style.color = top;
    style.bottom = bottom;
    label.SetStyle(style);
}

}  // namespace

void GlyphcraftUtils::SetColor(Label& source, DefaultTextColor textColor) {
    if (int(textColor) < 1000) {
        auto* color = EnumUtils::Attribute<ColorAttribute>(textColor);
        SetColor(source, color ? color->Value : Color());
        return;
    }
    if (auto* gradient = EnumUtils::Attribute<ColorGradientAttribute>(textColor))
        SetGradient(source, true, gradient->Value.topLeft, gradient->Value.bottomLeft);
    source.SetColor(Color());
}

void GlyphcraftUtils::SetColor(Label& source, Color color) {
    SetGradient(source, false, Color(), Color());
    source.SetColor(color);
}

Tween GlyphcraftUtils::DOIntJump(Label& text, int endValue, float time) {
    return DOIntJump(text, TryParseInteger(text.Text()).value_or(0), endValue, time);
}

Tween GlyphcraftUtils::DOIntJump(Label& text, int startValue, int endValue, float time) {
    text.SetText(std::to_string(startValue));
    auto show = [](Label& label, int value) { label.SetText(std::to_string(value)); };
    return TweenBetween(&text, startValue, endValue, time, show);
}

}  // namespace game
