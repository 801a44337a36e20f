/*
 * Raises a flag when a coroutine starts waiting and polls it until the camera-finished event
 * clears it.
 */
#include "framework/ui/camera_helper.h"

#include "runtime/base/type.h"
#include "runtime/draw/camera.h"
#include "runtime/draw/draw_frame.h"
#include "runtime/object/object.h"

namespace Norvane {

REGISTER(CameraHelper)

void CameraHelper::Awake() {
    if (!uiCamera) uiCamera = Get<Camera>();
}
void CameraHelper::OnEnable() { cameraFinished += {this, &CameraHelper::OnCameraEndRendering}; }
void CameraHelper::OnDisable() { cameraFinished -= {this, &CameraHelper::OnCameraEndRendering}; }

Routine CameraHelper::WaitPostRender() {
    IsRendering = true;
    // The weak-style check on self ends the wait if the helper is destroyed, since nothing would
    // clear the flag then.
    co_await Until([self = Ref<CameraHelper>(this)] { return !self || !self->IsRendering; });
}

}  // namespace Norvane
