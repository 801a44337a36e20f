// An invisible button: a tappable area.
#pragma once
#include "framework/forward.h"
#include "runtime/input/pointer.h"
#include "runtime/object/control_event.h"

namespace Norvane {

// Stands apart from NorvaneClickableBase, without image, scaling or long press, and borrows only
// its static click sound. It adds no graphic itself; the layout places one beside it.
class NorvaneEmptyButton : public Component, public PointerDownHandler, public PointerUpHandler, public PointerClickHandler {
    COMPONENT(NorvaneEmptyButton, Component)
    FIELDS(soundEffectId, Interactable, OnClick)

public:
    void OnPointerDown(const PointerEvent&) override {}  // consumes the press
    void OnPointerUp(const PointerEvent&) override {}
    void OnPointerClick(const PointerEvent& e) override;

    std::string soundEffectId = "sou_001";
    // When false, presses are still consumed, but a click is silent and raises nothing.
    bool Interactable = true;
    ControlEvent<NorvaneEmptyButton&> OnClick;
};

}  // namespace Norvane
