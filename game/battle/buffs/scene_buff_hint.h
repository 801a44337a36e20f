// The label that describes a battle scene's buff, on the quest information and battle screens.
#pragma once
#include "game/ui/screen.h"

namespace game {

class SceneBuffHint : public Component {
    COMPONENT(SceneBuffHint, Component)
    FIELDS(bgRect, hintText)

public:
    static constexpr float TextMarginWidth = 140, FixedHeight = 100;

    void Set(int buffId);  // an id below 1 hides the hint

private:
    Ref<RectTransform> bgRect;
    Ref<NorvaneText> hintText;
};

}  // namespace game
