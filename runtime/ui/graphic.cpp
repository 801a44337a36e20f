#include "runtime/ui/graphic.h"

#include "runtime/base/type.h"
#include "runtime/object/scene.h"
#include "runtime/ui/rect_transform.h"

namespace rt {

REGISTER(Graphic)

void Graphic::SetColor(Color to) {
    if (color == to) return;
    color = to;
    Changed();
}

// An object that was made without a rectangle gets one.
RectTransform& Graphic::GetRectTransform() const {
    auto* rect = GetTransform().AsRect();
    return rect ? *rect : GetObject().AddComponent<RectTransform>();
}

Rect Graphic::PaintedArea() const { return GetRectTransform().GetRect(); }
bool Graphic::Hits(Vector2 point) const { return GetRectTransform().GetRect().Inside(raycastPadding).Contains(point); }
void Graphic::Changed() { ++World::changes; }

}  // namespace rt
