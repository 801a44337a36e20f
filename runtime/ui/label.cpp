#include "runtime/ui/label.h"

#include "runtime/base/type.h"
#include "runtime/draw/painter.h"

namespace rt {

REGISTER(Label)

void Label::Reshaped() {
    shown.reset();
    Changed();
    MarkLayout(*this);
    layoutChanged();
}

template <class T> void Label::Reshape(T& value, std::type_identity_t<T> to) {
    if (value == to) return;
    value = std::move(to);
    Reshaped();
}

// Reuses the string's capacity, since list rows change their text constantly.
void Label::SetText(std::string_view to) {
    if (text == to) return;
    text = to;
    Reshaped();
}

void Label::SetWrap(bool on) { Reshape(wrap, on); }
void Label::SetAutoSize(bool on) { Reshape(autoSize, on); }
void Label::SetVerticalAlign(VerticalAlign to) { Change(verticalAlign, to); }
void Label::SetSize(float to) { Reshape(style.size, to); }
void Label::SetMarkup(bool on) { Reshape(style.markup, on); }
void Label::SetCharacterSpacing(float to) { Reshape(style.characterSpacing, to); }

void Label::SetStyle(const TextStyle& to) {
    if (style == to) return;
    style.color = to.color;
    style.bottom = to.bottom;
    style.shaded = to.shaded;
    shown.reset();
    Changed();
    Reshape(style, to);
}

Shared<const TextLayout> Label::Lay(float size, float width) const {
    TextStyle at = style;
    at.size = size;
    at.color = style.color * Color{color.r, color.g, color.b};
    at.bottom = style.bottom * Color{color.r, color.g, color.b};
    return TextLayout::Make(text, at, width);
}

namespace {

float Share(HorizontalAlign align) {
    return align == HorizontalAlign::Center ? 0.5f : align == HorizontalAlign::Right ? 1.f : 0.f;
}
bool Fits(Vector2 size, Vector2 room) { return size.x <= room.x + 0.1f && size.y <= room.y + 0.1f; }

}  // namespace

const TextLayout& Label::Shown() const {
    Vector2 now = GetRectTransform().Size();
    bool depends = wrap || autoSize;
    if (shown && generation == TextLayout::generation && (!depends || now == room) &&
        shownColor == Color{color.r, color.g, color.b})
        return *shown;
    generation = TextLayout::generation;
    room = now;
    shownColor = {color.r, color.g, color.b};
    float width = wrap ? now.x : 0;
    shown = Lay(style.size, width);
    if (!autoSize || Fits(shown->size, now)) return *shown;
    // Binary search for the largest integer size that fits.
    int fits = int(minSize), tooLarge = int(std::ceil(style.size));
    while (tooLarge - fits > 1) {
        int between = (fits + tooLarge) / 2;
        if (Fits(Lay(float(between), width)->size, now)) fits = between;
        else tooLarge = between;
    }
    shown = Lay(float(fits), width);
    return *shown;
}

Vector2 Label::Corner() const {
    auto& text = Shown();
    Rect to = GetRectTransform().GetRect();
    Vector2 corner{to.x, to.y + to.height};
    if (!wrap || to.width <= 0) corner.x += (to.width - text.size.x) * Share(style.align);
    float free = to.height - text.size.y;
    if (verticalAlign != VerticalAlign::Top) corner.y -= verticalAlign == VerticalAlign::Middle ? free / 2 : free;
    return corner;
}

void Label::Paint(Painter& painter) {
    if (text.empty()) return;
    StartPaint(painter);
    Color tint = material ? material->GetColor("_Color") : Color();
    painter.Text(Shown(), Corner(), tint.Faded(color.a));  // the RGB is in the layout, where tags override it
}

Rect Label::PaintedArea() const {
    Rect own = GetRectTransform().GetRect();
    Vector2 corner = Corner(), size = Shown().size;
    float left = std::min(own.x, corner.x), bottom = std::min(own.y, corner.y - size.y);
    return {left, bottom, std::max(own.x + own.width, corner.x + size.x) - left, std::max(own.y + own.height, corner.y) - bottom};
}

Vector2 Label::Measure(std::string_view other, float width) const {
    auto layout = TextLayout::Make(other, style, width);
    return {width > 0 ? layout->size.x : layout->unbrokenWidth, layout->size.y};
}

float Label::PreferredHeight() const { return Measure(text, wrap ? GetRectTransform().Size().x : 0).y; }

LayoutSize Label::GetLayoutSize(Axis axis) { return {0, axis == Axis::Horizontal ? PreferredWidth() : PreferredHeight()}; }

}  // namespace rt
