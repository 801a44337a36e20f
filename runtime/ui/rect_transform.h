// The place of everything on a canvas: a rectangle hung into its parent's.
#pragma once
#include <optional>
#include "runtime/base/enumeration.h"
#include "runtime/object/transform.h"

namespace rt {

ENUM(Axis, Horizontal, Vertical)
enum class Edge { Left, Right, Top, Bottom };

inline float& Along(Vector2& v, Axis axis) { return axis == Axis::Horizontal ? v.x : v.y; }
inline float Along(const Vector2& v, Axis axis) { return axis == Axis::Horizontal ? v.x : v.y; }

class RectTransform : public Transform {
    COMPONENT(RectTransform, Transform)
    FIELDS(anchorMin, anchorMax, pivot, anchoredPosition, sizeDelta)

public:
    ~RectTransform() override;
    // The component's. An object that was made without a rectangle gets one.
    static RectTransform& Of(const Component& c);

    Vector2 AnchorMin() const { return anchorMin; }
    Vector2 AnchorMax() const { return anchorMax; }
    Vector2 Pivot() const { return pivot; }
    Vector2 AnchoredPosition() const { return anchoredPosition; }
    Vector2 SizeDelta() const { return sizeDelta; }
    void SetAnchors(Vector2 min, Vector2 max);
    void SetPivot(Vector2 to);    // the pivot keeps its place, so the rectangle moves
    void ShiftPivot(Vector2 to);  // the rectangle keeps its place
    void SetAnchoredPosition(Vector2 to);
    void SetSizeDelta(Vector2 to);
    void SetLocalPosition(Vector3 position) override;

    // How far its corners lie from the anchors: the lower left one, the upper right one.
    Vector2 OffsetMin() const { return anchoredPosition - sizeDelta * pivot; }
    Vector2 OffsetMax() const { return anchoredPosition + sizeDelta * (Vector2{1, 1} - pivot); }
    void SetOffsets(Vector2 min, Vector2 max);

    // In its own space: the pivot lies at 0, 0.
    Rect GetRect() const;
    Vector2 Size() const { return GetRect().Size(); }
    float Size(Axis axis) const { return Along(Size(), axis); }
    // The anchors and the pivot stay where they are.
    void SetSize(Axis axis, float size);
    void SetSize(Vector2 size);
    // Hangs it to one edge of the parent, so far inside. A layout that counts the child's own scale passes it on.
    void SetInset(Edge edge, float inset, float size, float scale = 1);
    void Fill();  // all of the parent, without a margin

    // Lower left, upper left, upper right, lower right.
    void GetWorldCorners(Vector3 (&corners)[4]) const;
    Rect BoxIn(const Transform& space) const;  // the upright rectangle around it there
    // The point of its own plane that is seen at this place of the canvas; none if it is seen from its edge.
    std::optional<Vector2> PointAt(Vector2 onCanvas) const;
    RectTransform* ParentRect() const;
    RectTransform* AsRect() override { return this; }

    // Grows whenever some rectangle may have got another size.
    static inline std::uint64_t resizes = 0;
    // The layout's own notes.
    struct {
        Vector2 told{-1, -1}, left{-1, -1};                  // the size last told to the components, and left by a layout
        std::uint32_t toldRound = 0, round = 0, marked = 0;  // when that was; the place among the marked, counted from 1
    } layout;

protected:
    void Settle() override;

private:
    void Hang(Vector2 min, Vector2 max, Vector2 position, Vector2 delta);

    Vector2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, pivot{0.5f, 0.5f}, anchoredPosition, sizeDelta{100, 100};
    Vector2 anchorPoint;  // where an anchored position of 0 lies
    Rect rect;
};

}  // namespace rt
