#include "framework/ui/ui_camera.h"

#include "runtime/base/type.h"
#include "runtime/draw/camera.h"
#include "runtime/object/object.h"

namespace Norvane {

REGISTER(UICamera)

void UICamera::Awake() {
    instance = this;
    cam = &GetObject().GetOrAdd<Camera>();
    originMask = cam->Layers();
}

Vector3 UICamera::ViewportToWorldPoint(Vector3 point) const { return cam->ViewportToWorld(point); }
void UICamera::SetCullingMask(std::uint32_t mask) { cam->SetLayers(mask); }

}  // namespace Norvane
