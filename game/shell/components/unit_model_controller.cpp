#include "game/shell/components/unit_model_controller.h"

#include "runtime/base/type.h"
#include "runtime/object/transform.h"

namespace game {

REGISTER(UnitModelController)

void UnitModelController::OnDrag(const PointerEvent& e) {
    constexpr float degreesPerPixel = -0.5f;
    if (unitModel)
        unitModel->SetLocalRotation(unitModel->LocalRotation() * Quaternion::AxisAngle({0, 1, 0}, e.delta.x * degreesPerPixel));
}

}  // namespace game
