#include "runtime/ui/rect_transform.h"

#include "runtime/base/type.h"
#include "runtime/object/object.h"
#include "runtime/ui/canvas.h"

namespace rt {

REGISTER(RectTransform)

RectTransform* RectTransform::ParentRect() const {
    auto* parent = Parent();
    return parent ? parent->AsRect() : nullptr;
}

void RectTransform::Settle() {
    auto* parent = ParentRect();
    Rect around = parent ? parent->rect : CanvasRect();
    Vector2 size = around.Size() * (anchorMax - anchorMin) + sizeDelta;
    anchorPoint = around.Min() + around.Size() * (anchorMin + (anchorMax - anchorMin) * pivot);
    rect = {-pivot.x * size.x, -pivot.y * size.y, size.x, size.y};
    localPosition = {anchorPoint.x + anchoredPosition.x, anchorPoint.y + anchoredPosition.y, localPosition.z};
}

Rect RectTransform::GetRect() const {
    World();
    return rect;
}

void RectTransform::SetAnchors(Vector2 min, Vector2 max) {
    anchorMin = min;
    anchorMax = max;
    Touch();
}

void RectTransform::SetPivot(Vector2 to) {
    pivot = to;
    Touch();
}

void RectTransform::SetAnchoredPosition(Vector2 to) {
    anchoredPosition = to;
    Touch();
}

void RectTransform::SetSizeDelta(Vector2 to) {
    sizeDelta = to;
    Touch();
}

void RectTransform::SetLocalPosition(Vector3 position) {
    World();
    localPosition.z = position.z;
    SetAnchoredPosition(position.XY() - anchorPoint);
}

void RectTransform::SetOffsets(Vector2 min, Vector2 max) {
    sizeDelta = max - min;
    SetAnchoredPosition(min + sizeDelta * pivot);
}

void RectTransform::SetSize(Axis axis, float size) {
    Vector2 now = Size();
    SetSize(axis == Axis::Horizontal ? Vector2{size, now.y} : Vector2{now.x, size});
}

void RectTransform::SetSize(Vector2 size) { SetSizeDelta(sizeDelta + size - Size()); }

void RectTransform::Fill() {
    anchorMin = {0, 0};
    anchorMax = {1, 1};
    SetOffsets({}, {});
}

void RectTransform::GetWorldCorners(Vector3 (&corners)[4]) const {
    Rect r = GetRect();
    corners[0] = ToWorld(Vector3(r.x, r.y));
    corners[1] = ToWorld(Vector3(r.x, r.y + r.height));
    corners[2] = ToWorld(Vector3(r.x + r.width, r.y + r.height));
    corners[3] = ToWorld(Vector3(r.x + r.width, r.y));
}

}  // namespace rt
