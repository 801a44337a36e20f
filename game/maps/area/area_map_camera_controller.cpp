/*
 * Moves the scene camera by jumps, by tweened flights, by animator cut scenes and by drag or pinch
 * gestures. Start looks up the camera and creates the gesture root, so it has to run before any
 * move. A flight holds input off and motion blur on until it finishes, while a cut scene locks the
 * tutorial's event system through isCutscenePlaying. Gestures move the root that carries the
 * camera, not the camera itself, and are ignored until EnableGesture turns them on.
 */
#include "game/maps/area/area_map_camera_controller.h"

#include "framework/core/scene/scene_main_camera.h"
#include "game/maps/area/area_map_animator_controller.h"
#include "game/maps/area/area_map_manager.h"
#include "game/maps/area_ui/ui_area_map_main.h"
#include "game/ui/common/tutorial_manager.h"
#include "runtime/draw/stage/lighting.h"
#include "runtime/motion/animator.h"

namespace game {

REGISTER(CameraStationPoint)
REGISTER(AreaMapCameraController)

namespace {

void SetZoomOutActive(bool active) {
    // AreaMainUI() dereferences the manager, so without one the button is left alone.
    if (Game::AreaMapManager) AreaMainUI().SetZoomOutActive(active);
}

}  // namespace

void AreaMapCameraController::Start() {
    sceneCam = &Ref<SceneMainCamera>(SceneMainCamera::Instance())->GetTransform();
    volume = World::Find<PostProcessVolume>();
    EnableMotionBlurEffect(false);
    gestureCamRoot = &Object::Create("gesture_cam_root").GetTransform();
}

void AreaMapCameraController::OnDestroy() {
    // The routine that would lift the lock stops with this object, so a cut scene cut short has to
    // be unlocked here.
    if (isCutscenePlaying) SetCutscenePlaying(false);
}

void AreaMapCameraController::MoveCameraToStartPoint() {
    MoveCamera(*startPoint);
    SetZoomOutActive(false);
}

void AreaMapCameraController::MoveCameraToStationPoint(int stationIndex, bool stationCleared) {
    MoveCamera(stationPoints.at(std::size_t(stationIndex)).GetPoint(stationCleared));
    SetZoomOutActive(true);
}

void AreaMapCameraController::MoveCamera(const Transform& destination) {
    sceneCam->SetPosition(destination.Position());
    sceneCam->SetRotation(destination.Rotation());
}

void AreaMapCameraController::PlayCameraToStartPoint(float time, Action<> onCompleted) {
    PlayCamera(*startPoint, time, std::move(onCompleted));
    SetZoomOutActive(false);
}

void AreaMapCameraController::PlayCameraToStationPoint(int stationIndex, bool stationCleared, float time, Action<> onCompleted) {
    PlayCamera(stationPoints.at(std::size_t(stationIndex)).GetPoint(stationCleared), time, std::move(onCompleted));
    SetZoomOutActive(true);
}

void AreaMapCameraController::PlayCamera(const Transform& destination, float time, Action<> onCompleted) {
    EnableMotionBlurEffect(true);
    // Kept in a member because the flight outlasts this call.
    inputOff = ScopedInputOff();
    // Two sequences must not pull the camera at once.
    playSequence.Kill();
    // The turn is joined to the move, so both start together and take the same time.
    playSequence = NewSequence()
                       .Append(MoveWorld(sceneCam, destination.Position(), time).SetEase(Ease::OutQuart))
                       .Join(RotateWorld(sceneCam, destination.Rotation().Degrees(), time).SetEase(Ease::OutQuart));
    // Blur and input are restored before the callback runs. The callback may start the next
    // flight, and in the reverse order these lines would undo that flight's settings.
    auto finish = [=, this] {
        EnableMotionBlurEffect(false);
        inputOff.Release();
        onCompleted();
    };
    playSequence.SetOwner(this).OnComplete({this, finish});
}

void AreaMapCameraController::PlaySceneCutIntro(Action<> onCompleted) {
    StartRoutine(this, "cut scene", IfRunning::Parallel, StopWhen::Destroyed, PlayCutscene(0, 0, std::move(onCompleted)));
}

void AreaMapCameraController::PlayStationCutScene(int stationIndex, Action<> onCompleted) {
    Ref<AreaMapAnimatorController> zones = World::Find<AreaMapAnimatorController>();
    zones->TransferStationState(stationIndex, ELocationState::Transfer);
    // Index 0 belongs to the intro, so station 0 plays "cutscene_01" and reads duration 1. The
    // callback comes 1.5 seconds after the animation's time is over.
    StartRoutine(this, "cut scene", IfRunning::Parallel, StopWhen::Destroyed,
                 PlayCutscene(stationIndex + 1, 1.5, std::move(onCompleted)));
}

Routine AreaMapCameraController::PlayCutscene(int index, double hold, Action<> onCompleted) {
    // The camera becomes a child of camRoot with its local values reset, so it follows that root.
    // It is not detached when the cut scene ends.
    TransformUtils::SetParentAndResetLocalStats(*sceneCam, *camRoot, true);
    SetZoomOutActive(false);
    animator->SetTrigger(Format("cutscene_{0:00}", index));
    SetCutscenePlaying(true);
    co_await Seconds(stationCamDurations.at(std::size_t(index)));
    SetCutscenePlaying(false);
    // The lock is already lifted here; the hold delays just the callback.
    co_await Seconds(hold);
    onCompleted();
}

void AreaMapCameraController::SetCutscenePlaying(bool playing) {
    isCutscenePlaying = playing;
    if (TutorialManager::CheckExist()) TutorialManager::instance().IsEventSystemForceLock = playing;
}

void AreaMapCameraController::EnableMotionBlurEffect(bool enable) {
    // A scene without a volume simply goes without blur.
    if (volume) volume->motionBlur = enable;
}

void AreaMapCameraController::EnableGesture(bool enable) {
    if (enable) {
        Vector3 angles = sceneCam->Rotation().Degrees();
        gestureCamRoot->SetPosition(sceneCam->Position());
        // The pitch is dropped so that a drag moves the camera level instead of into the ground: a
        // camera at pitch 50 and yaw 30 gives a root at pitch 0 and yaw 30.
        gestureCamRoot->SetRotation(Quaternion::Euler({0, angles.y, angles.z}));
    }
    sceneCam->GetObject().SetParent(enable ? &gestureCamRoot->GetObject() : nullptr);
    enableGesture = enable;
}

void AreaMapCameraController::ProcessDragGesture(Vector2 dragDelta) {
    if (!enableGesture) return;
    // The signs are reversed so that the camera moves against the finger and the map seems to
    // follow it. ToWorld turns the local step into a world position, which is what
    // CalculateCameraArea expects. A drag of 10 to the right at a frame time of 0.02 and speed 1
    // is a local step of -0.2 in x.
    CalculateCameraArea(gestureCamRoot->ToWorld(Vector3(-dragDelta.x, 0, -dragDelta.y) * float(Clock::Delta()) * dragSpeed));
}

void AreaMapCameraController::ProcessPinchGesture(float pinchDelta) {
    // The step runs along the camera's own z axis, so a pinch moves along the line of sight.
    if (enableGesture) CalculateCameraArea(sceneCam->ToWorld({0, 0, float(Clock::Delta()) * pinchDelta * pinchSpeed}));
}

void AreaMapCameraController::CalculateCameraArea(Vector3 camPos) {
    // The size counts from the centre to each side: 25 around 0 allows -25 to 25. It must not be
    // negative, since std::clamp needs low <= high.
    Vector3 low = cameraAreaCenter - cameraAreaSize, high = cameraAreaCenter + cameraAreaSize;
    gestureCamRoot->SetPosition(
        {std::clamp(camPos.x, low.x, high.x), std::clamp(camPos.y, low.y, high.y), std::clamp(camPos.z, low.z, high.z)});
}

}  // namespace game
