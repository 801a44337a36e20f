/*
 * Ends animator states: an attack reports its completion through a callback, and a camera gets its
 * exit field of view.
 */
#include "game/battle/units/model/skill_behaviours.h"

#include "runtime/motion/animator.h"

namespace game {

REGISTER(SkillBehaviourBase)
REGISTER(AttackBehaviour)
REGISTER(SpecialSkillBehaviour)
REGISTER(CutSceneBehaviour)
REGISTER(SuperSkillBehaviour)
REGISTER(CameraFovSwitcher)

void AttackBehaviour::OnStateExit(Animator& animator) {
    bool playedOut = !isInterrupt && animator.NormalizedTime() >= 1;
    // Reset before the callback runs, so an interrupt requested from inside it finds no current
    // state and is ignored.
    isCurrentState = isInterrupt = false;
    if (playedOut) OnAnimationEnd();
}

void CameraFovSwitcher::OnStateEnter(Animator&) {
    if (camera) camera->fieldOfView = float(startFov);
}

void CameraFovSwitcher::OnStateExit(Animator&) {
    if (camera) camera->fieldOfView = float(exitFov);
}

}  // namespace game
