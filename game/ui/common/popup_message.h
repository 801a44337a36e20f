// The toast. There is only one: a new message replaces the previous one.
#pragma once
#include "game/common.h"
#include "runtime/motion/tween.h"

namespace game {

class PopupMessage : public Component {
    COMPONENT(PopupMessage, Component)
    FIELDS(canvasGroup, rectTransform, messageText)

public:
    void Show(const std::string& message);

private:
    Sequence Build();

    Ref<CanvasGroup> canvasGroup;
    Ref<RectTransform> rectTransform;
    Ref<NorvaneText> messageText;
    Sequence seq;
};

}  // namespace game
