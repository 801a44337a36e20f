// On the interface's camera: tells when a frame has been drawn. Who captures the screen waits for that, and so does who wants
// the scene behind the screens to be gone.
#pragma once
#include "runtime/frame/routine.h"

namespace rt {
class Camera;
}

namespace Norvane {

using namespace rt;

class CameraHelper : public Component {
    COMPONENT(CameraHelper, Component)
    FIELDS(uiCamera)

public:
    Routine WaitPostRender();
    bool IsRendering = false;  // somebody waits for the frame's end

    Ref<Camera> uiCamera;

protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnCameraEndRendering() { IsRendering = false; }
};

}  // namespace Norvane
