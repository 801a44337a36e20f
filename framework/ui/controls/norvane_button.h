// The button of all screens.
#pragma once
#include "framework/ui/controls/norvane_clickable_base.h"
#include "runtime/draw/sprite.h"

namespace Norvane {

class NorvaneButton : public NorvaneClickableBase {
    COMPONENT(NorvaneButton, NorvaneClickableBase)
    FIELDS(onPressedSprite, onDisabledSprite, OnClick, OnDown, OnPress, UsePress, UseDoubleClick)

public:
    // A button that is off still keeps touches from what lies behind it.
    void SetInteractable(bool enable) override;
    // For the time of a command to the server: touches go through it, and only Resume makes it work again.
    NorvaneButton& Freeze();
    NorvaneButton& Resume();
    bool IsPressed() const { return isPressed; }

    void OnPointerDown(const PointerEvent& e) override;
    void OnPointerUp(const PointerEvent& e) override;
    void OnPointerClick(const PointerEvent& e) override;
    virtual void UpdateSprite();

    ControlEvent<NorvaneButton&> OnClick;
    ControlEvent<NorvaneButton&> OnDown;   // never if it waits for a long press
    ControlEvent<NorvaneButton&> OnPress;  // after a second under the finger; no click follows
    bool UsePress = false;
    bool UseDoubleClick = false;  // only the second tap within a short time is a click

    SpritePtr onPressedSprite, onDisabledSprite;

protected:
    void Start() override { UpdateSprite(); }
    void OnLongPress() override { OnPress(*this); }

    double lastClickTime = -1;
};

}  // namespace Norvane
