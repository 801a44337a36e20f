// The place of everything on a canvas: a rectangle hung into its parent's.
#pragma once
#include "runtime/object/transform.h"

namespace rt {

enum class Axis { Horizontal, Vertical };

class RectTransform : public Transform {
    COMPONENT(RectTransform, Transform)
    FIELDS(anchorMin, anchorMax, pivot, anchoredPosition, sizeDelta)

public:
    Vector2 AnchorMin() const { return anchorMin; }
    Vector2 AnchorMax() const { return anchorMax; }
    Vector2 Pivot() const { return pivot; }
    Vector2 AnchoredPosition() const { return anchoredPosition; }
    Vector2 SizeDelta() const { return sizeDelta; }
    void SetAnchors(Vector2 min, Vector2 max);
    void SetPivot(Vector2 to);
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
    void SetSize(Axis axis, float size);  // the anchors stay
    void SetSize(Vector2 size);
    void Fill();  // all of the parent, without a margin
    // Lower left, upper left, upper right, lower right.
    void GetWorldCorners(Vector3 (&corners)[4]) const;
    RectTransform* ParentRect() const;
    RectTransform* AsRect() override { return this; }

protected:
    void Settle() override;

private:
    Vector2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, pivot{0.5f, 0.5f}, anchoredPosition, sizeDelta{100, 100};
    Vector2 anchorPoint;  // where an anchored position of 0 lies
    Rect rect;
};

}  // namespace rt
