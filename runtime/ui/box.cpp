#include "runtime/ui/box.h"

#include "runtime/base/type.h"
#include "runtime/draw/painter.h"
#include "runtime/ui/rect_transform.h"

namespace rt {

REGISTER(Box)

void Box::Paint(Painter& painter) {
    Color top = StartPaint(painter), tint{1, 1, 1, color.a};
    Rect to = GetRectTransform().GetRect(), below = to;
    below.x += shadowOffset.x;
    below.y += shadowOffset.y;
    if (shadow.a > 0 && shadowSoftness > 0) painter.Shadow(below, radius, shadowSoftness, shadow * tint);
    else if (shadow.a > 0) painter.Box(below, radius, shadow * tint);
    painter.Box(to, radius, top, bottom.a > 0 ? bottom : top, border, edge * tint);
}

Rect Box::PaintedArea() const {
    Rect own = GetRectTransform().GetRect();
    if (shadow.a == 0) return own;
    return own.Expanded(shadowSoftness + std::max(std::abs(shadowOffset.x), std::abs(shadowOffset.y)));
}

}  // namespace rt
