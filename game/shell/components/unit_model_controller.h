// A finger that goes sideways over this area turns a model.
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
