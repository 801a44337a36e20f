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
    float scale = std::max(std::min(room.x / size.x, room.y / size.y), 0.f);
    content->SetLocalScale({scale, scale, 1});
}

}  // namespace game
