// Helpers for rectangles, images and reward animations on a canvas.
#pragma once
#include "framework/forward.h"
#include "runtime/draw/sprite.h"
#include "runtime/ui/rect_transform.h"

namespace Norvane {

class UIUtils {
public:
    // Moves the rectangle, within its own plane, to where the point appears. Does nothing if the ray misses the plane.
    static void ProjectorFromWorldPosition(RectTransform& source, const Camera& worldCam, Vector3 worldPos, const Camera& uiCam);
    static void ProjectorFromScreenPosition(RectTransform& source, Vector2 screenPos, const Camera& uiCam);

    static void SetNativeSizeWith(Image& image, SpritePtr sprite);
    static void SetAlpha(Graphic& image, float alpha);

    // Sets the inset of one edge from its anchor.
    static void SetTop(RectTransform& rect, float top);
    static void SetLeft(RectTransform& rect, float left);

    static void SetAnchor(RectTransform& source, Vector2 anchorMin, Vector2 anchorMax);  // it keeps its size

    // Flies the item along an arc to its parent's center, fades it out and destroys it. Higher indices draw on top.
    static void PlayRewardFlyTween(Object& targetItem, int index);

    // Unused interface (docs/architecture.md)
    static void SetBottom(RectTransform& rect, float bottom);
    static void SetRight(RectTransform& rect, float right);
    static void SetPivot(RectTransform& source, Vector2 pivot) { source.ShiftPivot(pivot); }
    static void SetRectTransformSize(RectTransform& source, Vector2 rectSize) { source.SetSize(rectSize); }
    static void ReAlignToFullScreen(RectTransform& source);  // stretches it over its parent
    // The content position that brings the child into view.
    static Vector2 SnapChildToView(const ScrollView& scrollRect, const RectTransform& child);
};

struct ComponentExtension {
    // Rebuilds children first, each rectangle separately.
    static void ForceRebuildLayoutRecursively(RectTransform& target);
};

}  // namespace Norvane
