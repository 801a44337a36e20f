// Sandbox behaviors that try out single pieces of the battle's presentation. Each has a scene in content/devscenes:
//
//   ./play --scene battle_camera_test
#pragma once
#include "game/battle/units/model/battle_unit_animator_controller.h"
#include "game/ui/screen.h"
#include "runtime/draw/camera.h"
#include "runtime/draw/stage/line_renderer.h"
#include "runtime/navigation/nav_agent.h"

namespace game::test {

// The camera's opening sweep around a battlefield.
class BattleCameraTest : public Component {
    COMPONENT(BattleCameraTest, Component)
    FIELDS(cameraRoot, cam, lookAtPos, verticalRotation, horizontalRotation, cameraDistance, startVerticalRotation, startDistance,
           nearCameraDistance, farCameraDistance, camStartDuration)
    METHODS(Init, CalculateCameraTransform, SetNearCameraDistance, SetFarCameraDistance)

public:
    void Init();
    void CalculateCameraTransform();
    void SetNearCameraDistance() { SetDistance(nearCameraDistance); }
    void SetFarCameraDistance() { SetDistance(farCameraDistance); }

private:
    void SetDistance(float distance);

    Ref<Transform> cameraRoot;
    Ref<Camera> cam;
    Vector3 lookAtPos;
    float verticalRotation = 0, horizontalRotation = 0, cameraDistance = 0;
    float startVerticalRotation = 35, startDistance = 120, nearCameraDistance = 65, farCameraDistance = 85, camStartDuration = 3;
    Tween sweep;
};

class BattleUnitAnimationTest : public Component {
    COMPONENT(BattleUnitAnimationTest, Component)
    FIELDS(controller, motion, conditionType)
    METHODS(Test, Rebind)

public:
    void Test() { controller->PlayAnimatorMotion(motion, conditionType); }
    void Rebind();

private:
    Ref<BattleUnitAnimatorController> controller;
    EAnimatorMotion motion{};
    EStatusCondition conditionType{};
};

// The arc from an attacker to its target, complete or drawn point by point.
class AttackTargetLineTest : public Component {
    COMPONENT(AttackTargetLineTest, Component)
    FIELDS(startPos, handlePos, endPos, segmentCount, baseHeight, lineRenderer, fullLine)
    METHODS(GetFullLine, DoAttackLinePerform)

public:
    rt::LineRenderer& LineRenderer() const { return *lineRenderer; }
    void GetFullLine();
    void DoAttackLinePerform();

private:
    Routine DrawLine();

    Vector3 startPos, handlePos, endPos;
    int segmentCount = 12;
    float baseHeight = 0.5f;
    Ref<rt::LineRenderer> lineRenderer, fullLine;
    RoutineHandle performSequence;
};

// A quadratic Bezier curve.
class BezierLineRendererTest : public Component {
    COMPONENT(BezierLineRendererTest, Component)
    FIELDS(startPos, handlePos, endPos, segment, lineRenderer)
    METHODS(Draw)

public:
    rt::LineRenderer& LineRenderer() const { return *lineRenderer; }
    void CalculatePositions(Vector3 start, Vector3 handle, Vector3 end);
    void CalculatePositions();
    void Draw() { CalculatePositions(); }  // for layouts, which cannot name an overload

private:
    Vector3 startPos, handlePos, endPos;
    int segment = 10;
    Ref<rt::LineRenderer> lineRenderer;
};

// A unit that walks on the navigation field.
class AgentController : public Component {
    COMPONENT(AgentController, Component)
    FIELDS(animatorController, agent, moving, destination)

public:
    void Move(Vector3 to);

protected:
    void Awake() override;
    void Update() override;

private:
    Ref<BattleUnitAnimatorController> animatorController;
    Ref<NavAgent> agent;
    bool moving = false;
    Vector3 destination;
};

// Sends every AgentController of the scene to one of two destinations, in turn.
class NavMeshAgentTest : public Component {
    COMPONENT(NavMeshAgentTest, Component)
    FIELDS(destinations, index)
    METHODS(Test)

public:
    void Test();

protected:
    void Awake() override;

private:
    std::array<Ref<Transform>, 2> destinations;
    int index = -1;
    std::vector<Ref<AgentController>> controllers;
};

class RotationTest : public Component {
    COMPONENT(RotationTest, Component)
    FIELDS(target, startPos, endPos)
    METHODS(TestLookDirection)

public:
    void TestLookDirection();  // the target keeps its direction if the two points coincide

private:
    Ref<Transform> target;
    Vector3 startPos, endPos;
};

}  // namespace game::test
