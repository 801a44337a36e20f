// Marks the scene's main camera, for code that follows, controls or disables it.
#pragma once
#include <cstdint>
#include "framework/forward.h"
#include "runtime/input/pointer.h"
#include "runtime/object/component.h"

namespace Norvane {

class SceneMainCamera : public Component {
    COMPONENT(SceneMainCamera, Component)
    FIELDS(physicsRaycaster, dragSensor, pinchSensor)

public:
    static SceneMainCamera* Instance() { return instance.get(); }  // null between scenes
    Camera& Cam() const { return *cam; }
    bool BlockRayCast = false;

    // Gesture handlers for the scene. Null keeps the current drag handler, but clears the pinch handler.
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
