// The standard button.
#pragma once
#include "framework/ui/controls/norvane_clickable_base.h"
#include "runtime/draw/sprite.h"

namespace Norvane {

class NorvaneButton : public NorvaneClickableBase {
    COMPONENT(NorvaneButton, NorvaneClickableBase)
    FIELDS(onPressedSprite, onDisabledSprite, OnClick, OnDown, OnPress, UsePress, UseDoubleClick)

public:
    // A non-interactable button still blocks touches.
    void SetInteractable(bool enable) override;
    // Disables the button during a server request. Touches pass through, and only Resume enables it again.
    NorvaneButton& Freeze();
    NorvaneButton& Resume();

    void OnPointerDown(const PointerEvent& e) override;
    void OnPointerUp(const PointerEvent& e) override;
    void OnPointerClick(const PointerEvent& e) override;
    virtual void UpdateSprite();

    ControlEvent<NorvaneButton&> OnClick;
    ControlEvent<NorvaneButton&> OnDown;   // not raised when UsePress is on
    ControlEvent<NorvaneButton&> OnPress;  // after being held for a second; no click follows
    bool UsePress = false;
    bool UseDoubleClick = false;  // only the second tap within a short time is a click

    SpritePtr onPressedSprite, onDisabledSprite;

protected:
    void Start() override { UpdateSprite(); }
    virtual void RaiseClick() { OnClick(*this); }  // the last step of a click, after its sound
    void OnLongPress() override { OnPress(*this); }

    double lastClickTime = -1;

public:
    // Unused interface (docs/architecture.md)
    bool IsPressed() const { return isPressed; }
};

}  // namespace Norvane
