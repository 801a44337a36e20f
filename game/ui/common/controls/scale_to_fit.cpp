#include "game/ui/common/controls/scale_to_fit.h"

namespace game {

REGISTER(ScaleToFit)

void ScaleToFit::FitAround(const Graphic& image) {
    auto* fit = image.GetObject().GetInParents<ScaleToFit>();
    if (!fit || &fit->content->GetObject() != image.GetObject().Parent()) return;
    fit->content->SetSize(image.GetRectTransform().Size() * image.GetTransform().LocalScale().XY());
    fit->Apply();
}

void ScaleToFit::Apply() {
    Vector2 room = RectTransform::Of(*this).Size(), size = content->Size();
    if (size.x <= 0 || size.y <= 0) return;
    auto [smaller, larger] = std::minmax({std::max(room.x / size.x, 0.f), std::max(room.y / size.y, 0.f)});
    float scale = covers ? larger : smaller;
    content->SetLocalScale({scale, scale, 1});
}

}  // namespace game
