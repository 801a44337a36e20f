// The button of a partner's point shop, which shows a red dot once a day, and its window.
#pragma once
#include "framework/ui/ui_canvas_base.h"
#include "game/common.h"

namespace game {

using namespace Norvane;

// Unused interface (docs/architecture.md)
class SelvarButton : public Component {
    COMPONENT(SelvarButton, Component)
    FIELDS(button, prompt)

public:
    void SetButton(Action<NorvaneButton&> onClick);
    static bool ShowPrompt();  // true once a day, resetting at 06:00

protected:
    void Awake() override;

private:
    Ref<NorvaneButton> button;
    Ref<Object> prompt;
};

class UISelvar : public UICanvasBase {
    COMPONENT(UISelvar, UICanvasBase)
    FIELDS(closeButton, freePointButton, exchangeRewardsButton)

public:
    static constexpr const char* AssetName = "ui_selvar";

protected:
    void Awake() override;

private:
    Ref<NorvaneButton> closeButton, freePointButton, exchangeRewardsButton;
};

}  // namespace game
