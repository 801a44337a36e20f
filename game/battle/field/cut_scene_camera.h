// A hero's camera rig. During an ultimate it takes over the main camera: it plays the rig's animation, with an overlay camera
// that renders the highlighted units, then frames the skill's targets, and finally hands the camera back.
#pragma once
#include "game/battle/forward.h"
#include "game/ui/screen.h"

namespace game {

// The pose of a camera inside the rig.
struct CameraArguments {
    CameraArguments() = default;
    explicit CameraArguments(const Camera& cam);
    void ApplyArgumentsWith(Camera& cam) const;

    float fieldOfView = 30;
    Vector3 localPosition;
    Quaternion localRotation;
    FIELDS(fieldOfView, localPosition, localRotation)
};

class CutSceneCamera : public Component {
    COMPONENT(CutSceneCamera, Component)
    FIELDS(cutSceneCamera, animator, args)

public:
    void Init(Camera& sceneCam, BattleUnitBase& skillInvoker);
    void Launch(Action<> onCompleted);  // calls back when the animation has ended
    void SetSkillTargets(const SkillData& skillData, const UnitList& skillTargets);
    void SkipCutScene();
    void CompleteCutSceneEffect();  // hands the camera back; harmless if the rig does not have it

    Ref<Camera> cutSceneCamera;
    Ref<Animator> animator;
    CameraArguments args;

protected:
    void Awake() override;

private:
    void TakeCamera();
    void HideBystanders();
    void ShowBystanders();
    void PlayAnimation();
    void OnAnimationEnd();
    void FrameInvoker();
    bool IsInSight(const BattleUnitBase& unit) const;
    bool IsInPicture(const BattleUnitBase& unit) const;  // from head to foot, between the dark bars
    void ReturnCamera();
    void LogTutorialDiagnostics() const;

    Ref<Object> sceneCamRoot;  // the parent of the main camera outside cut scenes
    Ref<Camera> sceneCam;
    float sceneCamFov = 0;
    UnitRef skillInvoker;
    UnitList skillTargets;
    std::vector<Ref<Object>> hiddenObjects;  // during the close-up
    Action<> onCompleted;
    bool isLaunching = false, hasCamera = false;

public:
    // Unused interface (docs/architecture.md)
    void HiddenLaunch(Action<> onCompleted);  // plays the animation without showing it
    void LaunchSkipUltCamera();               // goes straight to the framing
    const Ref<Animator>& CameraAnimator() const { return animator; }
};

}  // namespace game
