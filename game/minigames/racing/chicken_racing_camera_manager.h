// Moves the race scene's camera: the opening pass, the start line, following the leader, the pull-back at the first goal, and
// the hand-over to the animation of the result view.
#pragma once
#include "game/ui/screen.h"

namespace game {

class ChickenRacingCameraManager : public Component {
    COMPONENT(ChickenRacingCameraManager, Component)
    FIELDS(mainCamera)

public:
    void Init();
    void OnReady(Action<> onCompleted);
    void OnBegin();
    // changeTargetZ turns the view to the chicken's lane; it is false while several share the lead.
    void OnTargetChickenRacing(Vector3 chickenPos, bool changeTargetZ);
    void UpdateLookPos(Vector3 chickenPos, bool changeTargetZ);
    void OnFirstChickenGoal(Action<> onCompleted);
    void ShowRaceResult();

private:
    void EnableResultAnimation(bool on);

    Ref<Object> mainCamera;  // an animator on it or on a parent plays the result view
    float lookPosZ = 0, targetPosZ = 0;
    Tween LookAtPosTweener;
};

}  // namespace game
