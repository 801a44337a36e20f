// Rectangles, pictures and rewards on a canvas.
#pragma once
#include "runtime/draw/sprite.h"
#include "runtime/ui/rect_transform.h"

namespace rt {
class Camera;
class Graphic;
class Image;
class ScrollView;
}  // namespace rt

namespace Norvane {

using namespace rt;

class UIUtils {
public:
    // To where the point is seen, on the rectangle's own plane. It stays where it is if that cannot be told.
    static void ProjectorFromWorldPosition(RectTransform& source, const Camera& worldCam, Vector3 worldPos, const Camera& uiCam);
    static void ProjectorFromScreenPosition(RectTransform& source, Vector2 screenPos, const Camera& uiCam);

    static void SetNativeSizeWith(Image& image, SpritePtr sprite);
    static void SetAlpha(Graphic& image, float alpha);

    // How far one edge lies inside its anchor.
    static void SetTop(RectTransform& rect, float top);
    static void SetBottom(RectTransform& rect, float bottom);
    static void SetLeft(RectTransform& rect, float left);
    static void SetRight(RectTransform& rect, float right);

    static void SetPivot(RectTransform& source, Vector2 pivot) { source.ShiftPivot(pivot); }
    static void SetAnchor(RectTransform& source, Vector2 anchorMin, Vector2 anchorMax);  // it keeps its size
    static void SetRectTransformSize(RectTransform& source, Vector2 rectSize) { source.SetSize(rectSize); }

    // Where the content must be for the child to be seen.
    static Vector2 SnapChildToView(const ScrollView& scrollRect, const RectTransform& child);

    // The item flies in a bow to its parent's middle, fades and is gone. Of several, the later ones fly above.
    static void PlayRewardFlyTween(Object& targetItem, int index);
};

struct ComponentExtension {
    // From the inside out, each rectangle on its own.
    static void ForceRebuildLayoutRecursively(RectTransform& target);
};

}  // namespace Norvane
