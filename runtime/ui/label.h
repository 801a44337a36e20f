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
    // Its colours are multiplied by the label's own.
    const TextStyle& Style() const { return style; }
    void SetStyle(const TextStyle& to);
    void SetSize(float to);
    void SetMarkup(bool on);
    void SetCharacterSpacing(float to);
    bool Wrap() const { return wrap; }
    void SetWrap(bool on);
    // The style's size, or as much of it as lets the text fit into its rectangle.
    bool AutoSize() const { return autoSize; }
    void SetAutoSize(bool on);
    void SetMinSize(float to);  // of the automatic size
    void SetVerticalAlign(VerticalAlign to);

    // Of the whole text in one line, and of the text in lines that the rectangle can hold.
    float PreferredWidth() const { return Measure(text).x; }
    float PreferredHeight() const;
    // What another text would take. Without a width only the text itself breaks its lines.
    Vector2 Measure(std::string_view other, float width = 0) const;
    // The text or its style is another one, so that it wants another size; colours do not count.
    Event<> layoutChanged;

    // The text as it is shown, and where its upper left corner lies.
    const TextLayout& Shown() const;
    Vector2 Corner() const;

    void Paint(Painter& painter) override;
    Rect PaintedArea() const override;
    LayoutSize LayoutWish(Axis axis) override;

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

    mutable Shared<const TextLayout> shown;  // none: something has changed
    mutable Vector2 room;                             // for which it was made
    mutable Color shownColor;
    mutable int generation = 0;
};

}  // namespace rt
