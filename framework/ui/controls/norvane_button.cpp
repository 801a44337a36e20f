/*
 * Turns pointer events into down, click, double-click and long-press events, and keeps the sprite
 * and material in step with the button's state. Each handler checks the interactable flag itself,
 * because the early return in the base handler would not stop the override. A press can end by
 * release or by CancelPress, and both stop the long-press timer.
 */
#include "framework/ui/controls/norvane_button.h"

#include "runtime/base/type.h"
#include "runtime/ui/image.h"

namespace Norvane {

REGISTER(NorvaneButton)

void NorvaneButton::SetInteractable(bool enable) {
    // The raycast target is left alone here, so enabling the button this way does not end a
    // Freeze.
    interactable = enable;
    if (!enable) CancelPress();
    UpdateSprite();
}

NorvaneButton& NorvaneButton::Freeze() {
    SetUsable(false);
    targetImage->SetOverrideSprite(onDisabledSprite);
    return *this;
}

NorvaneButton& NorvaneButton::Resume() {
    SetUsable(true);
    targetImage->SetOverrideSprite(nullptr);
    return *this;
}

void NorvaneButton::OnPointerDown(const PointerEvent& e) {
    if (!interactable) return;
    NorvaneClickableBase::OnPointerDown(e);
    if (onPressedSprite) targetImage->SetOverrideSprite(onPressedSprite);
    // OnDown comes last, so a handler that disables the button finds the press fully begun and
    // CancelPress can undo it.
    if (UsePress) StartLongPress();
    else OnDown(*this);
}

void NorvaneButton::OnPointerUp(const PointerEvent& e) {
    if (!interactable) return;
    NorvaneClickableBase::OnPointerUp(e);
    UpdateSprite();
    StopLongPress();
    // No click follows a long press that is released elsewhere or becomes a list drag.
    if (!(e.clickTarget == e.pressed) || (e.dragging && !(e.dragged == e.pressed))) isPressed = false;
}

void NorvaneButton::OnPointerClick(const PointerEvent& e) {
    constexpr double doubleClickTime = 0.4;
    if (!interactable || std::exchange(isPressed, false)) return;
    // lastClickTime keeps the first tap of a pair. With taps at 0, 0.5 and 0.6 seconds only the
    // last clicks: 0.5 comes too late and starts a new pair.
    if (UseDoubleClick && (lastClickTime < 0 || e.clickTime - lastClickTime >= doubleClickTime)) {
        lastClickTime = e.clickTime;
        return;
    }
    NorvaneClickableBase::OnPointerClick(e);
    RaiseClick();
}

void NorvaneButton::UpdateSprite() {
    if (!targetImage) return;
    bool works = Interactable();
    if (!works && !onDisabledSprite && !grayScaleMaterial) return;
    targetImage->SetOverrideSprite(works ? nullptr : onDisabledSprite);
    // A disabled sprite takes precedence; the grey material is used only without one.
    targetImage->SetMaterial(works || onDisabledSprite ? defaultMaterial : grayScaleMaterial);
}

}  // namespace Norvane
