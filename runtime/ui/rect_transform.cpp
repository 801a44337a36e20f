/*
 * Derives a rectangle and its local position from anchors, pivot, anchored position and size
 * delta, relative to the parent's rectangle or, without one, the canvas. Changes to anchors,
 * position and size meet in SetAnchoring, which invalidates the transform and tells the layout
 * system about resizing. Readers call World() before using rect or anchorPoint, because Resolve
 * computes both and they may be out of date until then.
 */
#include "runtime/ui/rect_transform.h"

#include "runtime/base/type.h"
#include "runtime/object/object.h"
#include "runtime/ui/canvas.h"
#include "runtime/ui/layout/layout.h"

namespace rt {

REGISTER(RectTransform)

RectTransform::~RectTransform() {
    // A nonzero mark is a place in the dirty list, which must not keep a destroyed transform.
    if (layout.marked) ForgetLayout(*this);
}

RectTransform& RectTransform::Of(const Component& c) {
    auto* rect = c.GetTransform().AsRect();
    return rect ? *rect : c.GetObject().AddComponent<RectTransform>();
}

RectTransform* RectTransform::ParentRect() const {
    auto* parent = Parent();
    return parent ? parent->AsRect() : nullptr;
}

void RectTransform::Resolve() {
    auto* parent = ParentRect();
    Rect around = parent ? parent->rect : CanvasRect();
    // Under a parent 1920 wide, anchors at 0.1 and 0.9 with a size delta of 0 give a width of
    // 1536. Where the anchors coincide, the size is the delta alone.
    Vector2 size = around.Size() * (anchorMax - anchorMin) + sizeDelta;
    anchorPoint = around.Min() + around.Size() * (anchorMin + (anchorMax - anchorMin) * pivot);
    rect = {-pivot.x * size.x, -pivot.y * size.y, size.x, size.y};
    localPosition = {anchorPoint.x + anchoredPosition.x, anchorPoint.y + anchoredPosition.y, localPosition.z};
}

Rect RectTransform::GetRect() const {
    World();
    return rect;
}

void RectTransform::SetAnchoring(Vector2 min, Vector2 max, Vector2 position, Vector2 delta) {
    auto differ = [](Vector2 a, Vector2 b) { return a.x != b.x || a.y != b.y; };
    // A mere move leaves the size alone, so it doesn't trigger layout.
    bool resized = differ(min, anchorMin) || differ(max, anchorMax) || differ(delta, sizeDelta);
    if (!resized && !differ(position, anchoredPosition)) return;
    anchorMin = min;
    anchorMax = max;
    anchoredPosition = position;
    sizeDelta = delta;
    Invalidate();
    if (resized) LayoutResized(*this);
}

void RectTransform::SetAnchors(Vector2 min, Vector2 max) { SetAnchoring(min, max, anchoredPosition, sizeDelta); }
void RectTransform::SetAnchoredPosition(Vector2 to) { SetAnchoring(anchorMin, anchorMax, to, sizeDelta); }
void RectTransform::SetSizeDelta(Vector2 to) { SetAnchoring(anchorMin, anchorMax, anchoredPosition, to); }
void RectTransform::SetPivot(Vector2 to) { Change(pivot, to); }

void RectTransform::ShiftPivot(Vector2 to) {
    // The pivot's movement in the parent's space: scaled first, then rotated. The target must be
    // computed before SetPivot, which changes what LocalPosition returns.
    Vector2 move = Size() * (to - pivot) * localScale.XY();
    Vector3 target = LocalPosition() + localRotation * Vector3(move);
    SetPivot(to);
    SetLocalPosition(target);
}

void RectTransform::SetLocalPosition(Vector3 position) {
    // Brings anchorPoint up to date, as it depends on the pivot and the parent; a stale one would
    // give a wrong anchored position.
    World();
    Change(localPosition.z, position.z);
    SetAnchoredPosition(position.XY() - anchorPoint);
}

void RectTransform::SetOffsets(Vector2 min, Vector2 max) {
    Vector2 delta = max - min;
    // Inverse of OffsetMin and OffsetMax: offsets of 10 and -10 with a centered pivot give
    // position 0 and delta -20.
    SetAnchoring(anchorMin, anchorMax, min + delta * pivot, delta);
}

void RectTransform::SetSize(Axis axis, float size) {
    Vector2 now = Size();
    Along(now, axis) = size;
    SetSize(now);
}

// The part of the size that comes from the anchors stays, so only the difference goes into the
// delta: from 1536 to 1920 adds 384.
void RectTransform::SetSize(Vector2 size) { SetSizeDelta(sizeDelta + size - Size()); }

void RectTransform::SetInset(Edge edge, float inset, float size, float scale) {
    Axis axis = edge == Edge::Left || edge == Edge::Right ? Axis::Horizontal : Axis::Vertical;
    bool far = edge == Edge::Right || edge == Edge::Top;
    Vector2 min = anchorMin, max = anchorMax, position = anchoredPosition, delta = sizeDelta;
    Along(min, axis) = Along(max, axis) = far ? 1 : 0;
    Along(delta, axis) = size;
    // Scaling happens around the pivot, so distances use the scaled size while the delta keeps the
    // unscaled one. For the right edge, size 100, inset 10, scale 1 and a centered pivot, the
    // position is 50 - 100 - 10 = -60.
    float toPivot = size * scale * Along(pivot, axis);
    Along(position, axis) = far ? toPivot - size * scale - inset : toPivot + inset;
    SetAnchoring(min, max, position, delta);
}

void RectTransform::Fill() { SetAnchoring({0, 0}, {1, 1}, {}, {}); }

void RectTransform::GetWorldCorners(Vector3 (&corners)[4]) const {
    Rect r = GetRect();
    corners[0] = ToWorld(Vector3(r.x, r.y));
    corners[1] = ToWorld(Vector3(r.x, r.y + r.height));
    corners[2] = ToWorld(Vector3(r.x + r.width, r.y + r.height));
    corners[3] = ToWorld(Vector3(r.x + r.width, r.y));
}

Rect RectTransform::BoxIn(const Transform& space) const {
    if (&space == Parent()) return InParent().Around(GetRect());  // avoids world-space rounding
    Vector3 corners[4];
    GetWorldCorners(corners);
    Vector2 min = space.ToLocal(corners[0]).XY(), max = min;
    for (auto& corner : corners) {
        Vector2 p = space.ToLocal(corner).XY();
        min = {std::min(min.x, p.x), std::min(min.y, p.y)};
        max = {std::max(max.x, p.x), std::max(max.y, p.y)};
    }
    return {min.x, min.y, max.x - min.x, max.y - min.y};
}

std::optional<Vector2> RectTransform::PointAt(Vector2 onCanvas) const {
    auto& w = World();
    // Determinant of the local x and y axes as seen on the canvas; the result below solves for the
    // point by Cramer's rule. The z axis isn't used, so a z scale of 0 does no harm.
    float area = w.right.x * w.up.y - w.right.y * w.up.x;
    if (std::abs(area) < 1e-6f) return {};
    Vector2 d = onCanvas - w.origin.XY();
    return Vector2{(d.x * w.up.y - d.y * w.up.x) / area, (d.y * w.right.x - d.x * w.right.y) / area};
}

void RectTransform::OnLayoutPartChanged(Component& part) { MarkLayout(part); }

void RectTransform::ForgetReportedSize() {
    layout.reportedSize = {-1, -1};
    ++resizes;
}

void RectTransform::CompareSize(std::uint32_t pass) {
    if (layout.reportedSize == Size()) return;
    // The stamp makes WasResizedIn true for this pass only; an unchanged size keeps its older
    // stamp.
    layout.reportedSize = Size();
    layout.reportedRound = pass;
}

}  // namespace rt
