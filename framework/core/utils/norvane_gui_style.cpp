/*
 * Keeps font sizes and slider dimensions in step with one scale factor: setting the scale
 * recomputes the stored styles in place, and a lookup creates a missing style at the current
 * scale.
 */
#include "framework/core/utils/norvane_gui_style.h"

namespace Norvane {

void StyleData::SetScale(float scale) {
    m_Scale = scale;
    Resize();
}

void StyleData::Resize() {
    for (auto* style : {&m_BoxStyle, &m_TextFieldStyle, &m_TextAreaStyle}) style->fontSize = GetScaledSize(DefaultFontSize);
    m_HorizontalSliderStyle.fixedHeight = GetScaledSize(SliderHeight);
    m_HorizontalSliderThumbStyle.fixedWidth = m_HorizontalSliderThumbStyle.fixedHeight = GetScaledSize(ThumbStyleSize);
    // Scales from the unscaled key, so rounding does not accumulate: 16 gives 20 at 1.25 and then
    // 24 at 1.5.
    for (auto* styles : {&m_ButtonStyleDic, &m_LabelStyleDic})
        for (auto& [fontSize, style] : *styles) style.fontSize = GetScaledSize(float(fontSize));
}

const GUIStyle& StyleData::Get(Styles& from, Color color, int fontSize) {
    for (auto& entry : from)
        if (entry.fontSize == fontSize && entry.style.textColor == color) return entry.style;
    GUIStyle style{.fontSize = GetScaledSize(float(fontSize)), .textColor = color, .richText = true};
    // Growing a deque at its end keeps references to its elements valid, so styles handed out
    // earlier stay usable.
    return from.emplace_back(fontSize, style).style;
}

}  // namespace Norvane
