/*
 * Prepares the main camera's object and passes gesture handlers on to its sensors. SetUp fills in
 * the references that are still empty and, where no box collider is found, builds an area that
 * carries both sensors. Awake publishes the instance and its camera. The setters work through the
 * sensor and raycaster references, so these must be filled first.
 */
#include "framework/core/scene/scene_main_camera.h"

#include "framework/ui/controls/gesture/gesture_sensors.h"
#include "runtime/base/log.h"
#include "runtime/base/type.h"
#include "runtime/media/audio_source.h"
#include "runtime/object/object.h"
#include "runtime/object/transform.h"
#include "runtime/physics/collider.h"
#include "runtime/physics/physics_raycaster.h"

#include <numbers>

namespace Norvane {

REGISTER(SceneMainCamera)

void SceneMainCamera::SetUp() {
    auto& camera = GetObject().GetOrAdd<Camera>();
    if (!physicsRaycaster) physicsRaycaster = &GetObject().GetOrAdd<PhysicsRaycaster>();
    // Must come before the two lookups below, which then find the sensors on the new child.
    if (!GetObject().GetInChildren<BoxCollider>()) AddGestureArea(camera.fieldOfView);
    if (!dragSensor) dragSensor = GetObject().GetInChildren<DragGestureSensor>();
    if (!pinchSensor) pinchSensor = GetObject().GetInChildren<PinchGestureSensor>();
}

// Placed far behind anything tappable, and wide enough for any aspect ratio.
void SceneMainCamera::AddGestureArea(float fieldOfView) {
    constexpr float distance = 300, widest = 2.5f;
    // The height of the view at this distance; dividing by 360 gives half the angle in radians. A
    // field of view of 60 degrees gives 600 * tan(30°), about 346, and so a width of 866.
    float height = 2 * distance * std::tan(fieldOfView * std::numbers::pi_v<float> / 360);
    auto& area = GetObject().Add(std::make_unique<Object>("gestureCollider"));
    auto& collider = area.AddComponent<BoxCollider>();
    collider.isTrigger = true;
    // The minimums matter for narrow views: at 20 degrees the height of 106 becomes 150 and the
    // width of 264 becomes 300.
    collider.size = {std::max(300.f, height * widest), std::max(150.f, height), 1};
    area.GetTransform().SetLocalPosition({0, 0, distance});
    area.AddComponent<DragGestureSensor>();
    area.AddComponent<PinchGestureSensor>();
}

void SceneMainCamera::Awake() {
    if (GetObject().tag != "MainCamera") {
        LogError("主照相機的tag需要設定成MainCamera");  // the main camera needs this tag
        GetObject().tag = "MainCamera";
    }
    instance = this;
    cam = &GetObject().GetOrAdd<Camera>();
    if (!physicsRaycaster) physicsRaycaster = Get<PhysicsRaycaster>();
    if (auto* listener = Get<AudioListener>()) listener->SetEnabled(false);  // the audio manager has the listener
}

void SceneMainCamera::SetDrag(const Ref<IDragGestureHandler>& drag, const Ref<BeginDragHandler>& begin,
                              const Ref<EndDragHandler>& end) {
    dragSensor->Init(drag, begin, end);
}
void SceneMainCamera::SetPinch(const Ref<IPinchGestureHandler>& pinch) { pinchSensor->Init(pinch); }
void SceneMainCamera::SetPhysicRaycasterMask(std::uint32_t layerMask) { physicsRaycaster->eventMask = layerMask; }

}  // namespace Norvane
