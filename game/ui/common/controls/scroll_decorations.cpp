#include "game/ui/common/controls/scroll_decorations.h"
#include "game/ui/common/widget_utils.h"

namespace game {

REGISTER(ParticleScrollMask)
REGISTER(DragIndicatorGroup)

void ParticleScrollMask::Start() {
    UpdateLayout();
    auto& viewport = targetScroll->viewport ? *targetScroll->viewport : RectTransform::Of(*targetScroll);
    auto& own = GetTransform();
    if (forceAssignTransform) {
        own.SetLocalPosition(forceAssignPosition);
        own.SetLocalScale(forceAssignScale);
    } else {
        own.SetPosition(viewport.ToWorld(viewport.GetRect().Center()));
        own.SetLocalScale({viewport.Size().x, viewport.Size().y, 1});
    }
    auto& child = Object::Create("Sprite Mask", &GetObject());
    child.layer = LayerOf("UI");
    mask = &child.AddComponent<SpriteMask>();
    if (auto* screen = GetObject().GetInParents<UICanvasBase>()) baseCanvas = &screen->Canvas();
    UpdateSortingRange();
}

void ParticleScrollMask::UpdateSortingRange() {
    if (mask && baseCanvas) mask->SetSortingRange(baseCanvas->SortingOrder() + 1, baseCanvas->SortingOrder() + 99);
}

void DragIndicatorGroup::OnScrollDrag(float normalizedPosition) {
    SetShown(leftIndicator, normalizedPosition > 0);
    SetShown(rightIndicator, normalizedPosition < 1);
}

}  // namespace game
