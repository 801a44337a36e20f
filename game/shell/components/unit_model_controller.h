// Rotates a model when the player drags horizontally over this area.
#pragma once
#include "game/common.h"
#include "runtime/input/pointer.h"
#include "runtime/object/component.h"

namespace game {

class UnitModelController : public Component, public DragHandler {
    COMPONENT(UnitModelController, Component)
    FIELDS(unitModel)

public:
    void OnDrag(const PointerEvent& e) override;

private:
    Ref<Transform> unitModel;
};

}  // namespace game
