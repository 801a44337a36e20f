// What buttons and toggles have in common: a picture that grows under the finger and is grey while nobody may use it, a label,
// a click sound, and a long press for those that want one.
#pragma once
#include "framework/core/tween/ui_scale_tweener.h"
#include "runtime/draw/material.h"
#include "runtime/input/pointer.h"
#include "runtime/object/control_event.h"
#include "runtime/ui/rect_transform.h"

namespace rt {
class Graphic;
class Image;
class Routine;
}  // namespace rt

namespace Norvane {

class NorvaneText;

class NorvaneClickableBase : public Component, public PointerDownHandler, public PointerUpHandler, public PointerClickHandler {
    COMPONENT(NorvaneClickableBase, Component)
    FIELDS(handlerId, targetImage, interactable, defaultMaterial, grayScaleMaterial, scaleTweener, soundEffectId, labelText,
           sensorGraphic)

public:
    virtual bool Interactable() const { return interactable; }
    virtual void SetInteractable(bool enable) { SwitchOn(enable); }
    void UpdateMaterial(const MaterialPtr& material);  // to look grey, say, and work all the same
    // Without it, touches go through to what lies behind.
    bool RaycastTarget() const;
    void SetRaycastTarget(bool on);

    Image& TargetImage() const { return *targetImage; }
    rt::RectTransform& RectTransform() const;
    Vector2 AnchoredPosition() const { return RectTransform().AnchoredPosition(); }
    void SetAnchoredPosition(Vector2 to) { RectTransform().SetAnchoredPosition(to); }

    void OnPointerDown(const PointerEvent& e) override;
    void OnPointerUp(const PointerEvent& e) override;
    void OnPointerClick(const PointerEvent& e) override;
    // On the track for effects; an empty id is silence.
    static void PlayClickSound(const std::string& soundEffectId);

    int handlerId = 0;  // for handlers that serve many controls
    Ref<Image> targetImage;
    Ref<NorvaneText> labelText;
    std::string soundEffectId;
    MaterialPtr defaultMaterial, grayScaleMaterial;

protected:
    void SetUp() override;
    void OnDisable() override;

    // The flag, the touches and the grey look together.
    void SwitchOn(bool enable);
    // Whoever can no longer be used forgets the finger that is on it.
    void LetGo();
    void StartLongPress();
    void StopLongPress();
    virtual void OnLongPress() {}

    bool interactable = true;
    bool isPressed = false;  // a long press is over, and the click that ends it does not count
    UIScaleTweener scaleTweener;
    Ref<Graphic> sensorGraphic;  // takes the touches

private:
    Routine TimeLongPress();

    bool enlarged = false;
};

}  // namespace Norvane
