/*
 * Runs the sandbox behaviors for camera, attack lines, unit movement and rotation. Two helpers are
 * shared: one samples a quadratic Bezier curve into a line renderer, the other turns a transform
 * along a direction. The camera sweep changes plain fields and recomputes the camera root from
 * them on each step. Walking units get their destination through Move, and Update then steers them
 * until they arrive.
 */
#include "game/devscenes/battle_sandbox.h"

#include "runtime/motion/animator.h"

namespace game::test {

REGISTER(BattleCameraTest)
REGISTER(BattleUnitAnimationTest)
REGISTER(AttackTargetLineTest)
REGISTER(BezierLineRendererTest)
REGISTER(AgentController)
REGISTER(NavMeshAgentTest)
REGISTER(RotationTest)

namespace {

void SetBezierPoints(LineRenderer& line, int count, Vector3 start, Vector3 handle, Vector3 end) {
    line.points.resize(std::size_t(std::max(count, 0)));
    for (int i = 0; auto& point : line.points) {
        // The divisor is count - 1 so that the last point lands on the end: with 12 points, t runs
        // from 0 to 11/11. A single point gets 0 / 1 and sits on the start.
        float t = float(i++) / float(std::max(count - 1, 1));
        point = Lerp(Lerp(start, handle, t), Lerp(handle, end, t), t);
    }
}

void FaceAlong(Transform& transform, Vector3 direction) {
    constexpr float shortest = 0.00001f;
    // The length check avoids dividing by zero, so a direction that is almost zero leaves the
    // rotation as it was.
    if (direction.Length() > shortest) transform.SetRotation(Quaternion::LookRotation(direction / direction.Length()));
}

}  // namespace

void BattleCameraTest::Init() {
    constexpr float endDistance = 65;
    cam = &SceneMainCamera::Instance()->Cam();
    cam->GetObject().SetParent(&cameraRoot->GetObject(), false);
    verticalRotation = startVerticalRotation;
    SetDistance(startDistance);

    auto end = [this] {
        // 360 and 0 degrees face the same way, so this reset is invisible and lets the next sweep
        // make a full turn again.
        horizontalRotation = 0;
        CalculateCameraTransform();
    };
    // A sweep still running from an earlier Init would write the same two fields as the new one.
    sweep.Kill();
    sweep = NewSequence()
                .Append(TweenTo(this, &BattleCameraTest::horizontalRotation, 360, camStartDuration).SetEase(Ease::OutQuint))
                .Join(TweenTo(this, &BattleCameraTest::cameraDistance, endDistance, camStartDuration).SetEase(Ease::OutQuint))
                .SetOwner(this)
                .OnStep({this, &BattleCameraTest::CalculateCameraTransform})
                .OnComplete({this, end});
}

void BattleCameraTest::CalculateCameraTransform() {
    auto rotation = Quaternion::Euler({verticalRotation, horizontalRotation, 0});
    cameraRoot->SetRotation(rotation);
    // Steps back from the look-at point along the camera's own view direction, which keeps that
    // point centered at any angle.
    cameraRoot->SetPosition(lookAtPos + rotation * Vector3(0, 0, -cameraDistance));
}

void BattleCameraTest::SetDistance(float distance) {
    cameraDistance = distance;
    CalculateCameraTransform();
}

void BattleUnitAnimationTest::Rebind() { controller->Animator()->Rebind(); }

void AttackTargetLineTest::GetFullLine() {
    handlePos = (startPos + endPos) / 2;
    // The larger horizontal distance sets the height. From (0, 0, 0) to (4, 0, 2) with a base
    // height of 0.5, the handle is at (4 + 1) * 0.5 = 2.5. The added 1 keeps an arc even over no
    // distance.
    handlePos.y = (std::max(std::abs(endPos.x - startPos.x), std::abs(endPos.z - startPos.z)) + 1) * baseHeight;
    SetBezierPoints(*fullLine, segmentCount, startPos, handlePos, endPos);
}

void AttackTargetLineTest::DoAttackLinePerform() {
    // The routine starts in Parallel mode, so an earlier drawing has to be stopped here or both
    // would append to the same line.
    performSequence.Stop();
    GetFullLine();
    performSequence = StartRoutine(this, "draw", IfRunning::Parallel, StopWhen::Destroyed, DrawLine());
}

Routine AttackTargetLineTest::DrawLine() {
    lineRenderer->points.clear();
    for (int i = 0; i < segmentCount; ++i) {
        // Relies on GetFullLine having just sized the full line to segmentCount points.
        lineRenderer->points.push_back(fullLine->points.at(std::size_t(i)));
        co_await Seconds(0.02);
    }
}

void BezierLineRendererTest::CalculatePositions(Vector3 start, Vector3 handle, Vector3 end) {
    startPos = start;
    handlePos = handle;
    endPos = end;
    CalculatePositions();
}

void BezierLineRendererTest::CalculatePositions() { SetBezierPoints(*lineRenderer, segment, startPos, handlePos, endPos); }

void AgentController::Awake() {
    animatorController->PlayAnimatorMotion(EAnimatorMotion::Battle);
    // Update turns the unit itself through FaceAlong, so the agent must not rotate it too.
    agent->updateRotation = false;
}

void AgentController::Move(Vector3 to) {
    destination = to;
    moving = true;
    animatorController->PlayAnimatorMotion(EAnimatorMotion::Move01);
}

void AgentController::Update() {
    constexpr float arrivalDistance = 0.1f;
    if (!moving) return;
    Vector3 way = destination - GetTransform().Position();
    if (way.Length() < arrivalDistance) {
        moving = false;
        animatorController->PlayAnimatorMotion(EAnimatorMotion::Battle);
        return;
    }
    agent->SetDestination(destination);
    FaceAlong(GetTransform(), way);
}

void NavMeshAgentTest::Awake() {
    // Controllers are collected once, so units added to the scene later are not sent anywhere.
    for (auto* controller : GetObject().GetScene().root.GetAllInChildren<AgentController>()) controllers.push_back(controller);
}

void NavMeshAgentTest::Test() {
    // The index starts at -1, so successive calls choose 0, 1, 0 and so on.
    index = (index + 1) % 2;
    for (auto& controller : controllers) controller->Move(destinations.at(std::size_t(index))->Position());
}

void RotationTest::TestLookDirection() { FaceAlong(*target, endPos - startPos); }

}  // namespace game::test
