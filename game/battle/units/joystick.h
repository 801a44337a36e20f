// The virtual joystick of action mode, and the component that steers a hero with it.
#pragma once
#include "game/battle/forward.h"
#include "runtime/input/pointer.h"
#include "runtime/ui/rect_transform.h"

namespace game {

// Attach it to the joystick's base. The first child is the knob.
class VJHandler : public Component, public PointerDownHandler, public PointerUpHandler, public DragHandler {
    COMPONENT(VJHandler, Component)
    FIELDS()

public:
    void OnPointerDown(const PointerEvent& e) override;
    void OnDrag(const PointerEvent& e) override;
    void OnPointerUp(const PointerEvent& e) override;
    bool IsOnDrag() const { return isOnDrag; }

    Vector3 InputDirection;  // (x, y, 0), at most 1 long

protected:
    void Awake() override;

private:
    Ref<RectTransform> jsContainer, joystick;
    bool isOnDrag = false;
};

class MovePlayers : public Component {
    COMPONENT(MovePlayers, Component)
    FIELDS()

public:
    void InitUnit(UnitRef inputUnit, Ref<VJHandler> handler);

protected:
    void Update() override;

private:
    Ref<VJHandler> jsMovement;
    UnitRef unit;
};

}  // namespace game
