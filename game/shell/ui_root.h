// The persistent overlays above all screens. Attached to the UI root, it outlives every scene.
#pragma once
#include "game/common.h"
#include "runtime/object/component.h"

namespace game {

class UIRoot : public Component {
    COMPONENT(UIRoot, Component)
    FIELDS(connecting, uiSwitchScene, rewardGoalAnchor, popupMessage)

public:
    static UIRoot* Instance() { return instance.get(); }
    UIConnecting& Connecting() const { return *connecting; }
    UISwitchScene& SwitchScene() const { return *uiSwitchScene; }
    game::PopupMessage& PopupMessage() const { return *popupMessage; }
    Transform& RewardGoalAnchor() const { return *rewardGoalAnchor; }  // where rewards fly to

    void InitEvent();  // call again after a restart, which removes all handlers

protected:
    void Awake() override;
    void Update() override;

private:
    void AfterEnterMainScene();

    static inline Ref<UIRoot> instance;

    Ref<UIConnecting> connecting;
    Ref<UISwitchScene> uiSwitchScene;
    Ref<Transform> rewardGoalAnchor;
    Ref<game::PopupMessage> popupMessage;
    double lastIdle = 0;  // when nothing was last waiting for a screen
};

}  // namespace game
