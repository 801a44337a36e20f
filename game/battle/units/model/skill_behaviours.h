// Animator state behaviors that report the end of a skill animation.
#pragma once
#include "game/common.h"
#include "runtime/base/action.h"
#include "runtime/draw/camera.h"
#include "runtime/motion/animator_graph.h"

namespace game {

class SkillBehaviourBase : public StateBehaviour {
    CLASS(SkillBehaviourBase, StateBehaviour)
    FIELDS()

public:
    virtual void SetCallback(Action<> callback) { OnAnimationEnd = std::move(callback); }
    virtual void SetInterrput() = 0;  // i.e. interrupt

protected:
    Action<> OnAnimationEnd;
};

// Reports only an animation that played to its end without being interrupted.
class AttackBehaviour : public SkillBehaviourBase {
    CLASS(AttackBehaviour, SkillBehaviourBase)
    FIELDS()

public:
    void OnStateEnter(Animator&) override {
        isCurrentState = true;
        isInterrupt = false;  // a model hidden in mid-attack, as by banishment, never left the state
    }
    void OnStateExit(Animator& animator) override;
    void SetInterrput() override { isInterrupt = isCurrentState; }

private:
    bool isCurrentState = false, isInterrupt = false;
};

class SpecialSkillBehaviour : public AttackBehaviour {
    CLASS(SpecialSkillBehaviour, AttackBehaviour)
    FIELDS()
};

// These two report whenever their state is left.
class CutSceneBehaviour : public SkillBehaviourBase {
    CLASS(CutSceneBehaviour, SkillBehaviourBase)
    FIELDS()

public:
    void OnStateExit(Animator&) override { OnAnimationEnd(); }
    void SetInterrput() override {}
};

class SuperSkillBehaviour : public SkillBehaviourBase {
    CLASS(SuperSkillBehaviour, SkillBehaviourBase)
    FIELDS()

public:
    void OnStateExit(Animator&) override { OnAnimationEnd(); }
    void SetInterrput() override {}
};

// Changes a camera's field of view for the duration of a state.
class CameraFovSwitcher : public SkillBehaviourBase {
    CLASS(CameraFovSwitcher, SkillBehaviourBase)
    FIELDS(startFov, exitFov)

public:
    void SetCamera(Ref<Camera> targetCamera) { camera = std::move(targetCamera); }
    void OnStateEnter(Animator&) override;
    void OnStateExit(Animator&) override;
    void SetInterrput() override {}

private:
    Ref<Camera> camera;
    int startFov = 0, exitFov = 0;
};

}  // namespace game
