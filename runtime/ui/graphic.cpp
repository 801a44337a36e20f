#include "runtime/ui/graphic.h"

#include "runtime/base/type.h"
#include "runtime/draw/painter.h"
#include "runtime/object/scene.h"
#include "runtime/ui/rect_transform.h"

namespace rt {

REGISTER(Graphic)

void Graphic::SetColor(Color to) { Change(color, to); }
void Graphic::SetMaterial(MaterialPtr to) { Change(material, std::move(to)); }

Color Graphic::StartPaint(Painter& painter) const {
    if (!material) return color;
    painter.SetGrey(material->GetNumber("_GreyScale"));
    return color * material->GetColor("_Color");
}

RectTransform& Graphic::GetRectTransform() const { return RectTransform::Of(*this); }

Rect Graphic::PaintedArea() const { return GetRectTransform().GetRect(); }
bool Graphic::Hits(Vector2 point) const { return GetRectTransform().GetRect().Inset(raycastPadding).Contains(point); }
void Graphic::Changed() { ++World::changes; }

}  // namespace rt
