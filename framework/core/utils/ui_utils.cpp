/*
 * Places, sizes and fades canvas elements, and animates rewards. World positions are first turned
 * into screen points and then cast as a ray from the UI camera onto the element's plane. The edge
 * setters change one offset and pass the other three through unchanged.
 */
#include "framework/core/utils/ui_utils.h"

#include "runtime/base/random.h"
#include "runtime/draw/camera.h"
#include "runtime/motion/graphic_tweens.h"
#include "runtime/motion/path_tween.h"
#include "runtime/object/object.h"
#include "runtime/ui/layout/layout.h"
#include "runtime/ui/scroll_view.h"

namespace Norvane {

void UIUtils::ProjectorFromWorldPosition(RectTransform& source, const Camera& worldCam, Vector3 worldPos, const Camera& uiCam) {
    ProjectorFromScreenPosition(source, worldCam.WorldToScreen(worldPos).XY(), uiCam);
}

void UIUtils::ProjectorFromScreenPosition(RectTransform& source, Vector2 screenPos, const Camera& uiCam) {
    Ray ray = uiCam.RayThrough(screenPos);
    Vector3 normal = source.Rotation() * Vector3(0, 0, 1);
    // Intersects the ray with the plane through the rectangle. With the origin at z = -10,
    // direction and normal (0, 0, 1) and the rectangle at z = 0, slope is 1 and distance 10. A ray
    // parallel to the plane makes slope 0, and the test below discards the quotient.
    float slope = Dot(normal, ray.direction), distance = Dot(normal, source.Position() - ray.origin) / slope;
    // An orthographic UI camera also shows what is behind it.
    if (slope != 0 && (distance >= 0 || uiCam.flat)) source.SetPosition(ray.Point(distance));
}

void UIUtils::SetNativeSizeWith(Image& image, SpritePtr sprite) {
    image.SetSprite(std::move(sprite));
    image.SetNativeSize();
}

void UIUtils::SetAlpha(Graphic& image, float alpha) {
    Color color = image.GetColor();
    color.a = alpha;
    image.SetColor(color);
}

// Offsets grow to the right and upwards, so an inset from the top or right is stored negated: a
// top of 20 becomes an upper offset of -20, while a bottom of 20 stays 20.
void UIUtils::SetTop(RectTransform& rect, float top) { rect.SetOffsets(rect.OffsetMin(), {rect.OffsetMax().x, -top}); }
void UIUtils::SetBottom(RectTransform& rect, float bottom) { rect.SetOffsets({rect.OffsetMin().x, bottom}, rect.OffsetMax()); }
void UIUtils::SetLeft(RectTransform& rect, float left) { rect.SetOffsets({left, rect.OffsetMin().y}, rect.OffsetMax()); }
void UIUtils::SetRight(RectTransform& rect, float right) { rect.SetOffsets(rect.OffsetMin(), {-right, rect.OffsetMax().y}); }

void UIUtils::SetAnchor(RectTransform& source, Vector2 anchorMin, Vector2 anchorMax) {
    // The size has to be read before the anchors change, because with separated anchors it also
    // depends on the parent's size.
    Vector2 size = source.Size();
    source.SetAnchors(anchorMin, anchorMax);
    source.SetSize(size);
}

void UIUtils::ReAlignToFullScreen(RectTransform& source) {
    source.SetAnchors({0, 0}, {1, 1});
    source.SetOffsets({}, {});
}

Vector2 UIUtils::SnapChildToView(const ScrollView& scrollRect, const RectTransform& child) {
    // Brings positions up to date before they are read. Nothing is scrolled here; the caller
    // applies the result. A viewport at y = -10 and a child at y = -300 give 310.
    UpdateLayout();
    Vector3 view = scrollRect.viewport ? scrollRect.viewport->LocalPosition() : Vector3();
    return -(view + child.LocalPosition()).XY();
}

void UIUtils::PlayRewardFlyTween(Object& targetItem, int index) {
    constexpr double seconds = 0.7;
    targetItem.SetAsLast();
    auto& sorting = targetItem.GetOrAdd<SortingGroup>();
    sorting.SetSortingOrder(index + sorting.SortingOrder() + 1);
    auto& group = targetItem.GetOrAdd<CanvasGroup>();
    group.SetAlpha(1);
    // InQuint keeps the item visible for most of the flight: at half time only 0.5^5, about 3
    // percent, of the fade is done.
    FadeTo(&group, 0, seconds).SetEase(Ease::InQuint);

    auto& transform = targetItem.GetTransform();
    Vector3 from = transform.LocalPosition();
    float aside = Random::visuals.Range(-300.f, 300.f), up = Random::visuals.Range(-150.f, 150.f);
    // The bend lies at most 300 units sideways and 150 up or down from the start. With from.x =
    // 100, aside = 200 and a fraction of 0.25, x is 200. The empty second point is the parent's
    // local origin.
    Vector3 bow(Lerp(from.x + aside, from.x - aside, Random::visuals.Fraction()), from.y + up);
    MoveLocalAlong(&transform, {bow, {}}, seconds).SetEase(Ease::InCirc).OnKill({&targetItem, &Object::Destroy});
}

void ComponentExtension::ForceRebuildLayoutRecursively(RectTransform& target) {
    // Children without a rectangle are skipped together with everything below them.
    for (auto& child : target.GetObject().Children())
        if (auto* rect = child->GetTransform().AsRect()) ForceRebuildLayoutRecursively(*rect);
    RebuildLayoutNow(target);
}

}  // namespace Norvane
