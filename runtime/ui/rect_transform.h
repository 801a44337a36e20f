// The transform of UI objects: a rectangle anchored to its parent's.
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
    // Returns the component's RectTransform, adding one if necessary.
    static RectTransform& Of(const Component& c);

    Vector2 AnchorMin() const { return anchorMin; }
    Vector2 AnchorMax() const { return anchorMax; }
    Vector2 Pivot() const { return pivot; }
    Vector2 AnchoredPosition() const { return anchoredPosition; }
    Vector2 SizeDelta() const { return sizeDelta; }
    void SetAnchors(Vector2 min, Vector2 max);
    void SetPivot(Vector2 to);    // keeps the pivot's position, so the rectangle moves
    void ShiftPivot(Vector2 to);  // keeps the rectangle's position
    void SetAnchoredPosition(Vector2 to);
    void SetSizeDelta(Vector2 to);
    void SetLocalPosition(Vector3 position) override;

    // Offsets of the lower left and upper right corners from the anchors.
    Vector2 OffsetMin() const { return anchoredPosition - sizeDelta * pivot; }
    Vector2 OffsetMax() const { return anchoredPosition + sizeDelta * (Vector2{1, 1} - pivot); }
    void SetOffsets(Vector2 min, Vector2 max);

    // In local space, with the pivot at the origin.
    Rect GetRect() const;
    Vector2 Size() const { return GetRect().Size(); }
    float Size(Axis axis) const { return Along(Size(), axis); }
    // Keeps the anchors and the pivot.
    void SetSize(Axis axis, float size);
    void SetSize(Vector2 size);
    // Anchors it to one edge of the parent with an inset. `scale` is for layouts that include the child's scale.
    void SetInset(Edge edge, float inset, float size, float scale = 1);
    void Fill();  // stretches over the whole parent

    // Lower left, upper left, upper right, lower right.
    void GetWorldCorners(Vector3 (&corners)[4]) const;
    Rect WorldBox() const { return World().Around(GetRect()); }
    Rect BoxIn(const Transform& space) const;  // its bounding box in that space
    // Projects a canvas point onto the local plane; empty if the plane is edge-on.
    std::optional<Vector2> PointAt(Vector2 onCanvas) const;
    RectTransform* ParentRect() const;
    RectTransform* AsRect() override { return this; }

    // Incremented whenever any rectangle may have been resized.
    static inline std::uint64_t resizes = 0;
    // Bookkeeping of the layout system.
    struct {
        Vector2 reportedSize{-1, -1}, left{-1, -1};  // the size last reported to components, and the last layout result
        std::uint32_t reportedRound = 0, round = 0, marked = 0;  // round stamps; 1-based index in the dirty list
    } layout;

protected:
    void Resolve() override;
    Vector2 SizeToKeep() const override { return Size(); }
    void RestoreSize(Vector2 size) override { SetSize(size); }
    void OnLayoutPartChanged(Component& part) override;
    void ForgetReportedSize() override;
    void CompareSize(std::uint32_t pass) override;
    bool WasResizedIn(std::uint32_t pass) const override { return layout.reportedRound == pass; }

private:
    void SetAnchoring(Vector2 min, Vector2 max, Vector2 position, Vector2 delta);

    Vector2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, pivot{0.5f, 0.5f}, anchoredPosition, sizeDelta{100, 100};
    Vector2 anchorPoint;  // the local position for an anchored position of 0
    Rect rect;
};

}  // namespace rt
