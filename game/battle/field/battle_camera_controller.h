// Moves the battle's main camera: four preset views, the opening flight, dragging, zooming and the victory view.
#pragma once
#include "game/ui/screen.h"

namespace game {

// Where the units are that a view keeps in sight.
struct BattleCrowd {
    Vector3 center;  // of the player's units; of all units in a battle without a player
    float nearest = std::numeric_limits<float>::infinity(), farthest = -nearest;  // of all units, along the depth axis
    float rear = nearest;                                                         // the nearest of the units in the center
    float giant = farthest;                                                       // the farthest giant
};

struct CameraFraming {
    Vector3 lookAt;
    float tolerance = 1;  // how far the view may be off before it moves
    float zoomOut = 1;    // multiplies the view's distance
};

// A view: the point on the ground that the camera looks at, and from which angles and distance.
class BattleCameraData {
public:
    BattleCameraData(float verticalRotation, float cameraDistance, Vector3 lookAtPos = {})
        : LookAtPos(lookAtPos), VerticalRotation(verticalRotation), CameraDistance(cameraDistance) {}
    virtual ~BattleCameraData() = default;
    virtual void UpdateDragGesture(Vector2 gestureDelta) = 0;
    virtual void ResetParameters() {}
    virtual CameraFraming Framing(const BattleCrowd&) const { return {LookAtPos}; }
    void AssignLookAtTarget(Vector3 targetPos) { LookAtPos = {targetPos.x, 0, targetPos.z}; }

    Vector3 LookAtPos;
    float VerticalRotation, HorizontalRotation = 0, CameraDistance, ZoomOut = 1;
};

class NearBattleCameraData : public BattleCameraData {
public:
    using BattleCameraData::BattleCameraData;
    void UpdateDragGesture(Vector2 gestureDelta) override;
    CameraFraming Framing(const BattleCrowd& crowd) const override;
};

class FarBattleCameraData final : public NearBattleCameraData {
public:
    using NearBattleCameraData::NearBattleCameraData;
    void ResetParameters() override { HorizontalRotation = 0; }
    CameraFraming Framing(const BattleCrowd& crowd) const override;
};

// Shows the tutorial's field from a fixed point.
class TutorialBattleCameraData final : public BattleCameraData {
public:
    TutorialBattleCameraData(float verticalRotation, float cameraDistance)
        : BattleCameraData(verticalRotation, cameraDistance, {-1.4f, 0, 0}) {}
    void UpdateDragGesture(Vector2) override {}
};

// Looks at the defeated camp.
class VictoryBattleCameraData final : public BattleCameraData {
public:
    using BattleCameraData::BattleCameraData;
    void UpdateDragGesture(Vector2) override {}
};

class BattleCameraController : public Entity {
public:
    void Init(Camera& sceneCam, Vector3 initialLookAtPos);
    void Run(Action<> onCompleted);  // the opening flight
    void SwitchCameraMode(bool nearCameraMode);
    void ZoomInOutCamera(float pinchDelta);  // one step, by the sign
    void UpdateGestureDelta(Vector2 gestureDelta);
    // Keeps the near view on the center and shows all units in the far view, until the player drags it.
    void Follow(const BattleCrowd& crowd);
    void StartBattleVictoryCameraPerform(Vector3 targetPos, Action<> onComplete);
    void UpdateCameraPosition(Vector3 targetPos, float duration, Action<> OnComplete);

private:
    void FinishOpening();
    float ZoomDistance() const;
    void CalculateCameraTransform(float forceSetDistance = 0);
    void Place(Vector3 lookAt, Vector3 angles, float distance);

    NearBattleCameraData nearView{35, 35};
    FarBattleCameraData farView{41, 57};
    TutorialBattleCameraData tutorialView{25, 59.5f};
    VictoryBattleCameraData victoryView{25, 25};
    BattleCameraData* currentCameraData = nullptr;
    Ref<Transform> cameraRoot;
    bool isAllowGestureInput = false, isDragged = false, isFollowing = false;
    float pinchProgress = 0;  // 0 is closest, 1 farthest

public:
    // Unused interface (docs/architecture.md)
    void SetGestureInputEnable(bool isEnable) { isAllowGestureInput = isEnable; }
    const Ref<Transform>& CameraRootTransform() const { return cameraRoot; }
};

}  // namespace game
