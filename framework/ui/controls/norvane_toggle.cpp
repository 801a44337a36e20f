/*
 * Holds a toggle's on state, draws it, and routes taps. A click in a group is handed to the group,
 * which calls SetIsOn on its toggles; a toggle without a group flips itself. SetIsOn redraws
 * before it raises OnValueChanged, so handlers find the new look in place.
 */
#include "framework/ui/controls/norvane_toggle.h"

#include "framework/ui/controls/norvane_toggle_group.h"
#include "framework/ui/controls/text/glyphcraft_manager.h"
#include "framework/ui/controls/text/norvane_text.h"
#include "runtime/base/type.h"
#include "runtime/object/object.h"
#include "runtime/ui/image.h"

namespace Norvane {

REGISTER(NorvaneToggle)

void NorvaneToggle::SetIsOn(bool value) {
    if (value != isOn) SetIsOn(value, true);
}

void NorvaneToggle::SetIsOn(bool value, bool useCallback) {
    isOn = value;
    UpdateSprite();
    if (useCallback) OnValueChanged(*this);
}

void NorvaneToggle::SetIsBlocked(bool blocked) {
    isBlocked = blocked;
    // OnPointerUp ignores a blocked toggle, so a press under way has to be ended here or the
    // toggle would keep its pressed scale.
    if (blocked) CancelPress();
    OnBlocked(*this);
}

void NorvaneToggle::SetInteractable(bool enable) {
    if (enable == interactable) return;
    interactable = enable;
    if (!enable) CancelPress();
    UpdateSprite();
}

void NorvaneToggle::Init() {
    isOn = false;
    interactable = true;
    for (auto* event : {&OnValueChanged, &OnPress, &OnBlocked}) event->Clear();
    UpdateSprite();
}

void NorvaneToggle::BindToggleGroup(NorvaneToggleGroup& group) {
    toggleGroup = &group;
    group.Add(*this);
}

int NorvaneToggle::Index() const { return toggleGroup ? toggleGroup->IndexOf(*this) : -1; }

void NorvaneToggle::Start() {
    UpdateSprite();
    // Add skips a toggle that is already listed, so this is harmless after BindToggleGroup.
    if (toggleGroup) toggleGroup->Add(*this);
}

void NorvaneToggle::OnDestroy() {
    if (toggleGroup) toggleGroup->Remove(*this);
}

void NorvaneToggle::OnPointerDown(const PointerEvent& e) {
    if (!AcceptsTouches()) return;
    if (UsePress) StartLongPress();
    NorvaneClickableBase::OnPointerDown(e);
}

void NorvaneToggle::OnPointerUp(const PointerEvent& e) {
    if (!AcceptsTouches()) return;
    StopLongPress();
    NorvaneClickableBase::OnPointerUp(e);
}

void NorvaneToggle::OnPointerClick(const PointerEvent& e) {
    // The exchange runs first, so the flag is used up even if the toggle is blocked, and one long
    // press swallows a single click.
    if (std::exchange(isPressed, false) || !AcceptsTouches()) return;
    if (toggleGroup) toggleGroup->NotifyToggles(*this);
    else SetIsOn(!isOn);
    NorvaneClickableBase::OnPointerClick(e);
}

void NorvaneToggle::UpdateSprite() {
    bool works = Interactable();
    // With neither a disabled sprite nor a gray material, a disabled toggle keeps its current
    // image. If both are set, the sprite wins and the material is cleared.
    if (targetImage && (works || onDisableSprite || grayScaleMaterial)) {
        targetImage->SetOverrideSprite(!works ? onDisableSprite : isOn ? onSelectSprite : nullptr);
        targetImage->SetMaterial(works || onDisableSprite ? nullptr : grayScaleMaterial);
    }
    if (cover) cover->SetActive(works && isOn);
    if (!works) return;
    auto& message = isOn ? OnMessageIdx : OffMessageIdx;
    if (labelText && !message.empty() && GlyphcraftManager::IsInit()) labelText->SetMessageIndex(message);
    if (!togglePlaceable) return;
    if (OnObject) OnObject->SetActive(isOn);
    if (OffObject) OffObject->SetActive(!isOn);
}

}  // namespace Norvane
