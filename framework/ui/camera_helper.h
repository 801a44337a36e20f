// Attached to the UI camera. Lets a coroutine wait until a frame has been rendered, e.g. to capture the screen before the
// scene camera is disabled.
#pragma once
#include "framework/forward.h"
#include "runtime/frame/routine.h"

namespace Norvane {

class CameraHelper : public Component {
    COMPONENT(CameraHelper, Component)
    FIELDS(uiCamera)

public:
    Routine WaitPostRender();
    bool IsRendering = false;  // a coroutine is waiting for the end of the frame

    Ref<Camera> uiCamera;

protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnCameraEndRendering() { IsRendering = false; }
};

}  // namespace Norvane
