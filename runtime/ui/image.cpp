#include "runtime/ui/image.h"

#include "runtime/base/type.h"
#include "runtime/draw/painter.h"
#include "runtime/draw/texture.h"

namespace rt {

REGISTER(Image)

void Image::SetSprite(SpritePtr to) {
    if (sprite == to) return;
    sprite = std::move(to);
    Changed();
    MarkLayout(*this);
}

void Image::SetOverrideSprite(SpritePtr to) {
    if (overrideSprite == to) return;
    overrideSprite = std::move(to);
    Changed();
    MarkLayout(*this);
}

void Image::SetFillAmount(float to) { Change(fillAmount, std::clamp(to, 0.f, 1.f)); }

void Image::SetNativeSize() {
    if (auto& shown = ShownSprite()) GetRectTransform().SetSize(shown->size);
}

void Image::Paint(Painter& painter) {
    Color tint = StartPaint(painter);
    Rect to = GetRectTransform().GetRect();
    auto& shown = ShownSprite();
    if (keepAspect && shown && shown->size.x > 0 && shown->size.y > 0) {
        Vector2 size = shown->size * std::min(to.width / shown->size.x, to.height / shown->size.y);
        to = {to.Center().x - size.x / 2, to.Center().y - size.y / 2, size.x, size.y};
    }
    if (fillFrom == FillFrom::Clockwise || fillFrom == FillFrom::Counterclockwise) {
        PaintRound(painter, to, tint);
        return;
    }
    Rect seen = to;
    if (fillFrom == FillFrom::Left || fillFrom == FillFrom::Right) seen.width *= fillAmount;
    if (fillFrom == FillFrom::Bottom || fillFrom == FillFrom::Top) seen.height *= fillAmount;
    if (fillFrom == FillFrom::Right) seen.x += to.width - seen.width;
    if (fillFrom == FillFrom::Top) seen.y += to.height - seen.height;
    if (seen != to) painter.PushClip(seen);
    if (shown) shown->Paint(painter, to, tint);
    else painter.Box(to, 0, tint);
    if (seen != to) painter.PopClip();
}

// A radial fill needs a texture, so a procedural sprite is rasterized first.
void Image::PaintRound(Painter& painter, Rect to, Color tint) {
    auto& shown = ShownSprite();
    bool drawn = shown && !shown->texture;
    if (!shown || !copy || copied != shown) {
        static const auto plain = MakeShared<const Texture>(1, 1, std::vector<std::uint8_t>(4, 255));
        copy = !shown ? plain : drawn ? CopyPixels(*shown) : shown->texture;
        copied = shown;
    }
    float start = fillFrom == FillFrom::Clockwise ? 0 : 1 - fillAmount;
    painter.Sector(copy, to, shown && !drawn ? shown->area : Rect{0, 0, 1, 1}, tint, start, fillAmount);
}

LayoutSize Image::GetLayoutSize(Axis axis) {
    auto& shown = ShownSprite();
    if (!shown) return {0, 0};
    // A nine-sliced sprite needs only its border.
    auto& border = shown->border;
    if (border != Vector4()) return {0, axis == Axis::Horizontal ? border.x + border.z : border.y + border.w};
    return {0, Along(shown->size, axis)};
}

}  // namespace rt
