// Text on a canvas.
#pragma once
#include "runtime/base/action.h"
#include "runtime/base/shared.h"
#include "runtime/draw/text_layout.h"
#include "runtime/ui/graphic.h"
#include "runtime/ui/layout/layout.h"

namespace rt {

class Label : public Graphic, public LayoutPart {
    COMPONENT(Label, Graphic)
    FIELDS(text, style, wrap, verticalAlign, autoSize, minSize)

public:
    const std::string& Text() const { return text; }
    void SetText(std::string_view to);
    // The style's colors are multiplied by the label's color.
    const TextStyle& Style() const { return style; }
    void SetStyle(const TextStyle& to);
    void SetSize(float to);
    void SetMarkup(bool on);
    void SetCharacterSpacing(float to);
    bool Wrap() const { return wrap; }
    void SetWrap(bool on);
    // Shrinks the font until the text fits the rectangle.
    void SetAutoSize(bool on);
    void SetVerticalAlign(VerticalAlign to);

    // The width without wrapping, and the height when wrapped to the rectangle.
    float PreferredWidth() const { return Measure(text).x; }
    float PreferredHeight() const;
    // Measures another text in this style. A width of 0 disables wrapping.
    Vector2 Measure(std::string_view other, float width = 0) const;
    // Raised when a change of text or style may affect the size; color changes do not raise it.
    Event<> layoutChanged;

    // The current layout and the position of its upper left corner.
    const TextLayout& Shown() const;
    Vector2 Corner() const;

    void Paint(Painter& painter) override;
    Rect PaintedArea() const override;
    LayoutSize GetLayoutSize(Axis axis) override;

private:
    template <class T> void Reshape(T& value, std::type_identity_t<T> to);
    void Reshaped();
    Shared<const TextLayout> Lay(float size, float width) const;

    std::string text;
    TextStyle style;
    bool wrap = true;
    VerticalAlign verticalAlign = VerticalAlign::Top;
    bool autoSize = false;
    float minSize = 12;

    mutable Shared<const TextLayout> shown;  // null when invalidated
    mutable Vector2 room;                    // the size it was laid out for
    mutable Color shownColor;
    mutable int generation = 0;
};

}  // namespace rt
