// Text styles for developer tools. One factor scales them all, for small high-density screens.
#pragma once
#include <deque>
#include "framework/forward.h"
#include "runtime/base/math.h"
#include "runtime/base/number.h"

namespace Norvane {

struct GUIStyle {
    int fontSize = 0;
    int fixedWidth = 0, fixedHeight = 0;  // 0: fit the text
    Color textColor;
    bool richText = false, wordWrap = false;
};

// Owns one set of styles and the factor they are sized by. The returned references point into this
// object, so they follow later SetScale calls and must not outlive it.
class StyleData {
public:
    // The member initializers leave the sizes at 0, so they are computed once here for scale 1.
    StyleData() { Resize(); }
    void SetScale(float scale);
    // Ties go to the even neighbour: 10 at scale 1.25 is 12.5 and becomes 12.
    int GetScaledSize(float size) const { return ToInt(RoundHalfEven(m_Scale * size)); }

    const GUIStyle& HorizontalSliderStyle() const { return m_HorizontalSliderStyle; }
    const GUIStyle& HorizontalSliderThumbStyle() const { return m_HorizontalSliderThumbStyle; }
    // Styles are cached; font sizes are unscaled.
    const GUIStyle& GetLabelStyle(Color color = {}, int fontSize = DefaultFontSize) {
        return Get(m_LabelStyleDic, color, fontSize);
    }

    static constexpr int DefaultFontSize = 16;
    static constexpr float ThumbStyleSize = 10, SliderHeight = 3;

private:
    // The outer fontSize is the requested, unscaled size and forms the lookup key together with
    // style.textColor. The size inside style is the scaled result.
    struct Entry {
        int fontSize;
        GUIStyle style;
    };
    using Styles = std::deque<Entry>;
    // Returns the entry with this size and colour or appends one. Entries are not removed, so each
    // distinct pair stays for the object's lifetime.
    const GUIStyle& Get(Styles& from, Color color, int fontSize);
    // Must run after a change of m_Scale, because the styles store scaled sizes instead of
    // computing them when read.
    void Resize();

    float m_Scale = 1;
    GUIStyle m_BoxStyle{.richText = true, .wordWrap = true}, m_TextFieldStyle, m_TextAreaStyle;
    GUIStyle m_HorizontalSliderStyle, m_HorizontalSliderThumbStyle;
    Styles m_ButtonStyleDic, m_LabelStyleDic;

public:
    // Unused interface (docs/architecture.md)
    float Scale() const { return m_Scale; }
    const GUIStyle& BoxStyle() const { return m_BoxStyle; }
    const GUIStyle& TextFieldStyle() const { return m_TextFieldStyle; }
    const GUIStyle& TextAreaStyle() const { return m_TextAreaStyle; }
    const GUIStyle& GetButtonStyle(Color color = {}, int fontSize = DefaultFontSize) {
        return Get(m_ButtonStyleDic, color, fontSize);
    }
};

// Unused interface (docs/architecture.md)
struct NorvaneGUIStyle {
    // Selects the set that the accessors below read. A reference obtained before a switch still
    // points into the set it came from.
    static inline bool IsInEditorWindow = false;
    // Two independent sets, each with its own scale and cache.
    static inline StyleData Data, EditorWindowData;
    static StyleData& CurStyleData() { return IsInEditorWindow ? EditorWindowData : Data; }

    static int GetScaledSize(float size) { return CurStyleData().GetScaledSize(size); }

    static const GUIStyle& BoxStyle() { return CurStyleData().BoxStyle(); }
    static const GUIStyle& TextFieldStyle() { return CurStyleData().TextFieldStyle(); }
    static const GUIStyle& TextAreaStyle() { return CurStyleData().TextAreaStyle(); }
    static const GUIStyle& GetButtonStyle(Color color, int fontSize) { return CurStyleData().GetButtonStyle(color, fontSize); }
    static const GUIStyle& GetLabelStyle(Color color, int fontSize) { return CurStyleData().GetLabelStyle(color, fontSize); }
    static const GUIStyle& ButtonStyle() { return CurStyleData().GetButtonStyle(); }
    static const GUIStyle& ButtonTextRed() { return CurStyleData().GetButtonStyle({1, 0, 0, 1}); }
    // The float divisor matters: 235 / 255 in integers would be 0.
    static const GUIStyle& ButtonTextYellow() { return CurStyleData().GetButtonStyle({1, 235 / 255.f, 4 / 255.f, 1}); }
    static const GUIStyle& ButtonTextGreen() { return CurStyleData().GetButtonStyle({0, 1, 0, 1}); }
    static const GUIStyle& LabelStyle() { return CurStyleData().GetLabelStyle(); }
};

}  // namespace Norvane
