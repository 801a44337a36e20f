// Base of buttons and toggles: an image that scales while pressed and turns grey when disabled, a label, a click sound and an
// optional long press.
#pragma once
#include "framework/core/tween/ui_scale_tweener.h"
#include "framework/forward.h"
#include "runtime/draw/material.h"
#include "runtime/input/pointer.h"
#include "runtime/object/control_event.h"
#include "runtime/ui/rect_transform.h"

namespace Norvane {

class NorvaneClickableBase : public Component, public PointerDownHandler, public PointerUpHandler, public PointerClickHandler {
    COMPONENT(NorvaneClickableBase, Component)
    FIELDS(handlerId, targetImage, interactable, defaultMaterial, grayScaleMaterial, scaleTweener, soundEffectId, labelText,
           sensorGraphic)

public:
    virtual bool Interactable() const { return interactable; }
    virtual void SetInteractable(bool enable) { SetUsable(enable); }
    void UpdateMaterial(const MaterialPtr& material);  // e.g. to look grey while staying interactable
    // When off, touches pass through.
    bool RaycastTarget() const;
    void SetRaycastTarget(bool on);

    Image& TargetImage() const { return *targetImage; }
    rt::RectTransform& RectTransform() const;
    Vector2 AnchoredPosition() const { return RectTransform().AnchoredPosition(); }
    void SetAnchoredPosition(Vector2 to) { RectTransform().SetAnchoredPosition(to); }

    void OnPointerDown(const PointerEvent& e) override;
    void OnPointerUp(const PointerEvent& e) override;
    void OnPointerClick(const PointerEvent& e) override;
    // Plays on the SFX track; an empty id plays no sound.
    static void PlayClickSound(const std::string& soundEffectId);

    int handlerId = 0;  // identifies the control to a shared handler
    Ref<Image> targetImage;
    Ref<NorvaneText> labelText;
    std::string soundEffectId;
    MaterialPtr defaultMaterial, grayScaleMaterial;

protected:
    void SetUp() override;
    void OnDisable() override;

    // Sets the interactable flag, the raycast target and the grey material together.
    void SetUsable(bool enable);
    // Cancels the current press.
    void CancelPress();
    void StartLongPress();
    void StopLongPress();
    virtual void OnLongPress() {}

    bool interactable = true;
    bool isPressed = false;  // a long press has fired, so the click that ends it is ignored
    UIScaleTweener scaleTweener;
    Ref<Graphic> sensorGraphic;  // receives the touches

private:
    Routine TimeLongPress();

    bool enlarged = false;
};

}  // namespace Norvane
