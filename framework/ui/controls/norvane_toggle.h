// An on/off control. In a group, the group decides which toggles are on.
#pragma once
#include "framework/forward.h"
#include "framework/ui/controls/norvane_clickable_base.h"
#include "runtime/draw/sprite.h"

namespace Norvane {

class NorvaneToggle : public NorvaneClickableBase {
    COMPONENT(NorvaneToggle, NorvaneClickableBase)
    FIELDS(toggleGroup, onSelectSprite, onDisableSprite, cover, isOn, OnMessageIdx, OffMessageIdx, togglePlaceable, OnObject,
           OffObject, OnValueChanged, OnPress, OnBlocked, UsePress)

public:
    bool IsOn() const { return isOn; }
    void SetIsOn(bool value);                    // notifies on a change
    void SetIsOn(bool value, bool useCallback);  // notifies always or never
    void SetIsOnSilently(bool value) { SetIsOn(value, /*useCallback=*/false); }
    bool IsBlocked() const { return isBlocked; }
    void SetIsBlocked(bool blocked);
    // A non-interactable toggle still blocks touches.
    void SetInteractable(bool enable) override;

    void Init();  // resets it for reuse: off, and without the handlers added by code
    void BindToggleGroup(NorvaneToggleGroup& group);
    int Index() const;  // in its group, -1 without one

    void OnPointerDown(const PointerEvent& e) override;
    void OnPointerUp(const PointerEvent& e) override;
    void OnPointerClick(const PointerEvent& e) override;
    void UpdateSprite();

    ControlEvent<NorvaneToggle&> OnValueChanged;
    ControlEvent<NorvaneToggle&> OnPress;  // after being held for a second; the next click is ignored
    ControlEvent<NorvaneToggle&> OnBlocked;
    bool UsePress = false;

    SpritePtr onSelectSprite, onDisableSprite;
    Ref<Object> cover;                        // shown while it is on
    std::string OnMessageIdx, OffMessageIdx;  // for its label
    bool togglePlaceable = false;             // whether it switches between OnObject and OffObject
    Ref<Object> OnObject, OffObject;
    Ref<NorvaneToggleGroup> toggleGroup;

protected:
    void Start() override;
    void OnDestroy() override;
    void OnLongPress() override { OnPress(*this); }

private:
    bool AcceptsTouches() const { return interactable && !isBlocked; }

    bool isOn = false, isBlocked = false;
};

}  // namespace Norvane
