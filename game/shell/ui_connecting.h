// The connecting indicator. Blocks all input while active, and shows its icon after a short delay.
#pragma once
#include "game/common.h"
#include "game/shell/facade/game_boxes.h"
#include "runtime/object/component.h"

namespace game {

class UIConnecting : public Component {
    COMPONENT(UIConnecting, Component)
    FIELDS(icon, delay, centerAnchor, leftAnchor, hintText)

public:
    void SetActive(bool active);
    void SetAwaitingScreen(bool isAwaiting);  // keeps it active, whatever a command does
    void SetHint(std::string_view message);
    void SetPosition(EConnectingAnchor anchor);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    Routine DelayShowIcon();

    Ref<Object> icon;
    float delay = 0.5f;
    Ref<Transform> centerAnchor, leftAnchor;
    Ref<NorvaneText> hintText;
    EConnectingAnchor currentAnchor = EConnectingAnchor::Center;
    bool isRequested = false, isAwaitingScreen = false;
};

}  // namespace game
