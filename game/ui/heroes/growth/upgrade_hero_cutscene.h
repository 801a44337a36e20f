// The 3D scene that reveals whether a star-up succeeded.
#pragma once

#include "game/ui/screen.h"
#include "runtime/draw/camera.h"
#include "runtime/motion/animator.h"

namespace game {

class UpgradeHeroCutscene : public Component {
    COMPONENT(UpgradeHeroCutscene, Component)
    FIELDS(mainAnimator, cameraAnimator, successEffect, failureEffect, camera)

public:
    // The callback runs once, at the end of the animation or on Skip.
    void StartUpgradeCutscene(bool isSuccess, Action<> callback);
    void Skip();

protected:
    void OnEnable() override;

private:
    void Finish() { std::exchange(cbCache, {})(); }

    Ref<Animator> mainAnimator, cameraAnimator;
    Ref<Object> successEffect, failureEffect;  // optional
    Ref<Camera> camera;
    Action<> cbCache;
};

}  // namespace game
