// Says that the game waits for an answer, and holds all input meanwhile. It shows a picture only if that takes a while.
#pragma once
#include "game/common.h"
#include "game/shell/facade/game_boxes.h"
#include "runtime/object/component.h"

namespace rt {
class Routine;
}

namespace Norvane {
class NorvaneText;
}

namespace game {

class UIConnecting : public Component {
    COMPONENT(UIConnecting, Component)
    FIELDS(icon, delay, centerAnchor, leftAnchor, hintText)

public:
    void SetActive(bool active);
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
};

}  // namespace game
