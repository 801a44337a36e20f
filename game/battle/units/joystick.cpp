/*
 * Turns touches on the joystick into a direction and steers a unit with it. VJHandler stores the
 * direction on pointer events, and MovePlayers reads it in each Update, once InitUnit has given it
 * both ends.
 */
#include "game/battle/units/joystick.h"

#include "game/battle/states/battle_state_base.h"
#include "runtime/ui/canvas.h"

namespace game {

REGISTER(VJHandler)
REGISTER(MovePlayers)

void VJHandler::Awake() {
    jsContainer = GetTransform().AsRect();
    if (auto* knob = GetObject().Child(0)) joystick = knob->GetTransform().AsRect();
}

void VJHandler::OnPointerDown(const PointerEvent& e) {
    // A press counts as a drag, so the direction is set before the finger moves.
    OnDrag(e);
    isOnDrag = true;
}

void VJHandler::OnDrag(const PointerEvent& e) {
    auto point = jsContainer->PointAt(PixelToCanvas(e.position));
    Vector2 size = jsContainer->Size();
    if (!point || size.x <= 0 || size.y <= 0) return;
    InputDirection = {point->x / size.x, point->y / size.y};
    if (InputDirection.Length() > 1) InputDirection = InputDirection.Normalized();
    // The knob travels a third of the base at most: on a base 300 wide, an input of 0.5 moves it
    // by 50.
    joystick->SetAnchoredPosition(InputDirection.XY() * size / 3);
}

void VJHandler::OnPointerUp(const PointerEvent&) {
    InputDirection = {};
    joystick->SetAnchoredPosition({});
    isOnDrag = false;
}

void MovePlayers::InitUnit(UnitRef inputUnit, Ref<VJHandler> handler) {
    unit = std::move(inputUnit);
    jsMovement = std::move(handler);
}

void MovePlayers::Update() {
    if (!unit || !jsMovement) return;
    Vector3 direction(jsMovement->InputDirection.x, 0, jsMovement->InputDirection.y);
    // Only the direction counts; a slight tilt gives the same vector as a full one.
    unit->WalkDirection = direction.Normalized();
    unit->IsControlledByJoyStick = jsMovement->IsOnDrag();
    if (direction.Length() == 0 || unit->IsInState(EBattleState::Walk)) return;
    if (!unit->CurrentState->IsForceStopped()) unit->TransferState(EBattleState::Walk);
}

}  // namespace game
