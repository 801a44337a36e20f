// What is always there above the screens. It lies on the interface's root, and outlives every scene.
#pragma once
#include "game/common.h"
#include "runtime/object/component.h"

namespace game {

class PopupMessage;
class UIConnecting;

class UIRoot : public Component {
    COMPONENT(UIRoot, Component)
    FIELDS(connecting, rewardGoalAnchor, popupMessage)

public:
    static UIRoot* Instance() { return instance.get(); }
    UIConnecting& Connecting() const { return *connecting; }
    game::PopupMessage& PopupMessage() const { return *popupMessage; }
    Transform& RewardGoalAnchor() const { return *rewardGoalAnchor; }  // where rewards fly to

protected:
    void Awake() override { instance = this; }

private:
    static inline Ref<UIRoot> instance;

    Ref<UIConnecting> connecting;
    Ref<Transform> rewardGoalAnchor;
    Ref<game::PopupMessage> popupMessage;
};

}  // namespace game
