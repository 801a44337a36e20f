/*
 * Finds the collider under a pixel by casting a ray from a working camera on the same object,
 * limited to layers that both the mask and the camera include.
 */
#include "runtime/physics/physics_raycaster.h"

#include "runtime/base/type.h"
#include "runtime/object/object.h"
#include "runtime/physics/collider.h"

namespace rt {

REGISTER(PhysicsRaycaster)

Hit PhysicsRaycaster::HitAt(Vector2 pixel) {
    auto* camera = Get<Camera>();
    if (!camera || !camera->IsWorking()) return {};
    RayHit hit = CastRay(camera->RayThrough(pixel), eventMask & camera->Layers(), camera->farPlane - camera->nearPlane);
    if (!hit.collider) return {};
    return {&hit.collider->GetObject(), camera};
}

}  // namespace rt
