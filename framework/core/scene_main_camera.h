// Marks the camera that looks at the scene, for those who follow it, steer it, or let it rest.
#pragma once
#include "runtime/object/component.h"

namespace rt {
class Camera;
}

namespace Norvane {

using namespace rt;

class SceneMainCamera : public Component {
    COMPONENT(SceneMainCamera, Component)
    FIELDS()

public:
    static SceneMainCamera* Instance() { return instance.get(); }  // none between two scenes
    Camera& Cam() const { return *cam; }
    bool BlockRayCast = false;

protected:
    void Awake() override;

private:
    static inline Ref<SceneMainCamera> instance;
    Ref<Camera> cam;
};

}  // namespace Norvane
