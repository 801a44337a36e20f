// Something that is on or off. Toggles of a group decide together which of them are on.
#pragma once
#include "framework/ui/controls/norvane_clickable_base.h"
#include "runtime/draw/sprite.h"

namespace Norvane {

class NorvaneToggleGroup;

class NorvaneToggle : public NorvaneClickableBase {
    COMPONENT(NorvaneToggle, NorvaneClickableBase)
    FIELDS(toggleGroup, onSelectSprite, onDisableSprite, cover, isOn, OnMessageIdx, OffMessageIdx, togglePlaceable, OnObject,
           OffObject, OnValueChanged, OnPress, OnBlocked, UsePress)

public:
    bool IsOn() const { return isOn; }
    void SetIsOn(bool value);                    // tells of it if it is a change
    void SetIsOn(bool value, bool useCallback);  // tells of it in any case, or in none
    bool IsBlocked() const { return isBlocked; }
    void SetIsBlocked(bool blocked);
    // One that is off still keeps touches from what lies behind it.
    void SetInteractable(bool enable) override;

    void Init();  // as new, for other data: off, and without the handlers that code has added
    void BindToggleGroup(NorvaneToggleGroup& group);
    int Index() const;  // in its group, -1 without one

    void OnPointerDown(const PointerEvent& e) override;
    void OnPointerUp(const PointerEvent& e) override;
    void OnPointerClick(const PointerEvent& e) override;
    void UpdateSprite();

    ControlEvent<NorvaneToggle&> OnValueChanged;
    ControlEvent<NorvaneToggle&> OnPress;  // after a second under the finger; the next click does not count
    ControlEvent<NorvaneToggle&> OnBlocked;
    bool UsePress = false;

    SpritePtr onSelectSprite, onDisableSprite;
    Ref<Object> cover;                        // shown while it is on
    std::string OnMessageIdx, OffMessageIdx;  // for its label
    bool togglePlaceable = false;             // whether it shows one of these two
    Ref<Object> OnObject, OffObject;
    Ref<NorvaneToggleGroup> toggleGroup;

protected:
    void Start() override;
    void OnDestroy() override;
    void OnLongPress() override { OnPress(*this); }

private:
    bool HearsTouches() const { return interactable && !isBlocked; }

    bool isOn = false, isBlocked = false;
};

}  // namespace Norvane
