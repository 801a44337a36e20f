#include "game/battle/field/battle_camera_controller.h"

#include <numbers>

#include "game/battle/flow/battle_info.h"
#include "runtime/draw/camera.h"

namespace game {
namespace {

constexpr float openingSeconds = 1.5f, pinchNearestDistance = 17.5f, pinchStep = 1.f / 40;

bool IsTutorialBattle() { return Game::BattleInfo && Game::BattleInfo->IsTutorialStage(); }

// The views are made for 16:9. A narrower screen shows more above and below, so that it still shows both camps.
float HeightGrowth() { return std::max(16.f / 9 * ScreenPixels().y / ScreenPixels().x, 1.f); }

void KeepViewWidth(Camera& camera) {
    constexpr float halfDegree = std::numbers::pi_v<float> / 360;
    float growth = HeightGrowth();
    if (growth > 1) camera.fieldOfView = std::atan(std::tan(camera.fieldOfView * halfDegree) * growth) / halfDegree;
}

Vector3 KeepOnField(Vector3 lookAt) { return {std::clamp(lookAt.x, -15.f, 15.f), 0, std::clamp(lookAt.z, -12.5f, 12.5f)}; }

}  // namespace

void NearBattleCameraData::UpdateDragGesture(Vector2 gestureDelta) {
    LookAtPos = KeepOnField(LookAtPos - Vector3(gestureDelta.x, 0, gestureDelta.y) * (0.75f * float(Clock::Delta())));
}

// The cards cover the lower edge of the screen, and a boss's HP bar the upper one. The view moves at once if they hide a unit.
CameraFraming NearBattleCameraData::Framing(const BattleCrowd& crowd) const {
    constexpr float cardHeight = 2, giantHeadroom = 13, largestZoomOut = 1.5f;
    float toCards = 6 * HeightGrowth(), toHpBar = 10 * HeightGrowth(), head = crowd.giant + giantHeadroom;
    bool isUnitHidden = crowd.rear < LookAtPos.z - toCards * ZoomOut || head > LookAtPos.z + toHpBar * ZoomOut;
    float zoomOut = std::clamp((head - crowd.rear) / (toCards + toHpBar), 1.f, largestZoomOut);
    float z = std::max(crowd.center.z - cardHeight, head - toHpBar * zoomOut);
    return {{crowd.center.x, 0, std::min(z, crowd.rear + toCards * zoomOut)}, isUnitHidden ? 0.5f : 4, zoomOut};
}

// Moves only if a unit is behind the cards or the timer, and zooms out if the units are too far apart.
// In a watched match it doesn't zoom out, because the view would reach beyond the stadium.
CameraFraming FarBattleCameraData::Framing(const BattleCrowd& crowd) const {
    constexpr float giantHeadroom = 8.5f;  // the head of a giant is as high on the screen as a hero this far behind it
    float toCards = 8 * HeightGrowth(), toTimer = 14 * HeightGrowth(), zoomOut = 1;
    float farthest = std::max(crowd.farthest, crowd.giant + giantHeadroom);
    if (!Game::IsEvEBattle(Game::BattleInfo->QuestType()))
        zoomOut = std::max((farthest - crowd.nearest) / (toCards + toTimer), 1.f);
    float least = farthest - toTimer * zoomOut, most = crowd.nearest + toCards * zoomOut;
    float z = least > most ? (least + most) / 2 : std::clamp(LookAtPos.z, least, most);
    return {{LookAtPos.x, 0, z}, 1, zoomOut};
}

void BattleCameraController::Init(Camera& sceneCam, Vector3 initialLookAtPos) {
    KeepViewWidth(sceneCam);
    cameraRoot = &Object::Create("CameraRoot").GetTransform();
    TransformUtils::SetParentAndResetLocalStats(sceneCam.GetTransform(), *cameraRoot);
    nearView.LookAtPos = initialLookAtPos;
    currentCameraData = &nearView;
    if (IsTutorialBattle()) currentCameraData = &tutorialView;
    CalculateCameraTransform();
}

void BattleCameraController::Run(Action<> onCompleted) {
    isAllowGestureInput = false;
    auto finish = [this, onCompleted] {
        FinishOpening();
        onCompleted();
    };
    if (IsTutorialBattle()) {
        finish();
        return;
    }

    auto fly = [this, &from = farView, &to = *currentCameraData](float t) {
        Place(to.LookAtPos * t, {Lerp(from.VerticalRotation, to.VerticalRotation, t), 0, 0},
              Lerp(from.CameraDistance, to.CameraDistance, t));
    };
    fly(0);
    TweenBetween(this, 0, 1, openingSeconds, fly).SetEase(Ease::OutSine).OnComplete({this, finish});
}

void BattleCameraController::FinishOpening() {
    isAllowGestureInput = !IsTutorialBattle();
    if (IsTutorialBattle()) currentCameraData = &tutorialView;
    CalculateCameraTransform();
}

void BattleCameraController::SwitchCameraMode(bool nearCameraMode) {
    currentCameraData = nearCameraMode ? &nearView : &farView;
    pinchProgress = (currentCameraData->CameraDistance - pinchNearestDistance) / (farView.CameraDistance - pinchNearestDistance);
    currentCameraData->ResetParameters();
    CalculateCameraTransform();
    isDragged = false;
}

void BattleCameraController::ZoomInOutCamera(float pinchDelta) {
    if (!currentCameraData || pinchDelta == 0) return;
    if (pinchDelta < 0 && pinchProgress <= 1 - pinchStep) pinchProgress += pinchStep;
    if (pinchDelta > 0 && pinchProgress >= pinchStep) pinchProgress -= pinchStep;
    CalculateCameraTransform(ZoomDistance());
}

void BattleCameraController::UpdateGestureDelta(Vector2 gestureDelta) {
    if (!isAllowGestureInput) return;
    isDragged = true;
    currentCameraData->UpdateDragGesture(gestureDelta);
    nearView.AssignLookAtTarget(currentCameraData->LookAtPos);
    farView.AssignLookAtTarget(currentCameraData->LookAtPos);
    CalculateCameraTransform(ZoomDistance());
}

void BattleCameraController::Follow(const BattleCrowd& crowd) {
    constexpr float approach = 3, settled = 0.1f, zoomWeight = 20;
    if (!isAllowGestureInput || isDragged) return;
    auto& view = *currentCameraData;
    auto [goal, tolerance, zoomOut] = view.Framing(crowd);
    goal = KeepOnField(goal);
    float offset = Distance(view.LookAtPos, goal) + std::abs(view.ZoomOut - zoomOut) * zoomWeight;
    isFollowing = offset > (isFollowing ? tolerance * settled : tolerance);
    if (!isFollowing) return;
    float blend = 1 - std::exp(-approach * float(Clock::Delta()));
    view.AssignLookAtTarget(Lerp(view.LookAtPos, goal, blend));
    view.ZoomOut = Lerp(view.ZoomOut, zoomOut, blend);
    CalculateCameraTransform(ZoomDistance());
}

void BattleCameraController::StartBattleVictoryCameraPerform(Vector3 targetPos, Action<> onComplete) {
    currentCameraData = &victoryView;
    isAllowGestureInput = false;
    UpdateCameraPosition(targetPos, 0, std::move(onComplete));
}

void BattleCameraController::UpdateCameraPosition(Vector3 targetPos, float duration, Action<> OnComplete) {
    auto lookAt = [this](Vector3 point) {
        currentCameraData->AssignLookAtTarget(point);
        CalculateCameraTransform();
    };
    TweenBetween(this, currentCameraData->LookAtPos, targetPos, duration, lookAt)
        .SetEase(Ease::InCubic)
        .OnComplete(std::move(OnComplete));
}

float BattleCameraController::ZoomDistance() const {
    return Lerp(pinchNearestDistance, farView.CameraDistance, std::clamp(pinchProgress, 0.f, 1.f));
}

void BattleCameraController::CalculateCameraTransform(float forceSetDistance) {
    auto& view = *currentCameraData;
    Place(view.LookAtPos, {view.VerticalRotation, view.HorizontalRotation, 0},
          (forceSetDistance > 0 ? forceSetDistance : view.CameraDistance) * view.ZoomOut);
}

void BattleCameraController::Place(Vector3 lookAt, Vector3 angles, float distance) {
    if (!cameraRoot) return;
    auto rotation = Quaternion::Euler(angles);
    cameraRoot->SetRotation(rotation);
    cameraRoot->SetPosition(lookAt + rotation * Vector3(0, 0, -distance));
}

}  // namespace game
