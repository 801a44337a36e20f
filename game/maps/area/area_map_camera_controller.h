// Moves the camera of a chapter's map: jumps and flights between the overview and the stations, cut scenes, and gestures.
#pragma once
#include "framework/ui/controls/gesture/gesture_sensors.h"
#include "game/ui/screen.h"

namespace game {

struct CameraStationPoint {
    Ref<Transform> pointLocked, pointCleared;
    FIELDS(pointLocked, pointCleared)

    const Transform& GetPoint(bool stationCleared) const { return *(stationCleared ? pointCleared : pointLocked); }
};

class AreaMapCameraController : public Component, public IDragGestureHandler, public IPinchGestureHandler {
    COMPONENT(AreaMapCameraController, Component)
    FIELDS(camRoot, animator, startPoint, stationPoints, stationCamDurations, cameraAreaCenter, cameraAreaSize, dragSpeed,
           pinchSpeed)

public:
    void MoveCameraToStartPoint();
    void MoveCameraToStationPoint(int stationIndex, bool stationCleared);

    // Input is off during a flight. A newer flight ends the running one without its callback.
    void PlayCameraToStartPoint(float time, Action<> onCompleted);
    void PlayCameraToStationPoint(int stationIndex, bool stationCleared, float time, Action<> onCompleted);

    void PlaySceneCutIntro(Action<> onCompleted);
    void PlayStationCutScene(int stationIndex, Action<> onCompleted);

    void ProcessDragGesture(Vector2 dragDelta) override;
    void ProcessPinchGesture(float pinchDelta) override;

protected:
    void Start() override;
    void OnDestroy() override;

private:
    void MoveCamera(const Transform& destination);
    void PlayCamera(const Transform& destination, float time, Action<> onCompleted);
    Routine PlayCutscene(int index, double hold, Action<> onCompleted);
    void SetCutscenePlaying(bool playing);
    void EnableMotionBlurEffect(bool enable);
    void CalculateCameraArea(Vector3 camPos);

    Ref<Transform> camRoot, startPoint;
    Ref<Animator> animator;
    std::vector<CameraStationPoint> stationPoints;
    std::vector<float> stationCamDurations;  // of the intro, then of each station's cut scene
    Vector3 cameraAreaCenter, cameraAreaSize{25, 25, 25};
    float dragSpeed = 1, pinchSpeed = 1;

    Ref<Transform> sceneCam, gestureCamRoot;
    Ref<PostProcessVolume> volume;
    bool enableGesture = false, isCutscenePlaying = false;
    Sequence playSequence;
    ScopedSwitch inputOff;  // during a flight

public:
    // Unused interface (docs/architecture.md)
    void EnableGesture(bool enable);
};

}  // namespace game
