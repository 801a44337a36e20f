// Marks the camera that looks at the scene, for those who follow it, steer it, or let it rest.
#pragma once
#include <cstdint>
#include "runtime/input/pointer.h"
#include "runtime/object/component.h"

namespace rt {
class Camera;
class PhysicsRaycaster;
}  // namespace rt

namespace Norvane {

using namespace rt;

class DragGestureSensor;
class IDragGestureHandler;
class IPinchGestureHandler;
class PinchGestureSensor;

class SceneMainCamera : public Component {
    COMPONENT(SceneMainCamera, Component)
    FIELDS(physicsRaycaster, dragSensor, pinchSensor)

public:
    static SceneMainCamera* Instance() { return instance.get(); }  // none between two scenes
    Camera& Cam() const { return *cam; }
    bool BlockRayCast = false;

    // Who hears of fingers on the scene. For drags none keeps the earlier handler, for pinches it means nobody.
    void SetDrag(const Ref<IDragGestureHandler>& drag, const Ref<BeginDragHandler>& begin = {},
                 const Ref<EndDragHandler>& end = {});
    void SetPinch(const Ref<IPinchGestureHandler>& pinch);
    void SetPhysicRaycasterMask(std::uint32_t layerMask);

protected:
    void SetUp() override;
    void Awake() override;

private:
    void AddGestureArea(float fieldOfView);

    static inline Ref<SceneMainCamera> instance;
    Ref<Camera> cam;
    Ref<PhysicsRaycaster> physicsRaycaster;
    Ref<DragGestureSensor> dragSensor;
    Ref<PinchGestureSensor> pinchSensor;
};

}  // namespace Norvane
