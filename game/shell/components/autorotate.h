// Rotates its object at a constant speed.
#pragma once
#include "game/common.h"
#include "runtime/base/math.h"
#include "runtime/object/component.h"

namespace game {

class Autorotate : public Component {
    COMPONENT(Autorotate, Component)
    FIELDS(rotationSpeed, localSpace)

protected:
    void Update() override;

private:
    Vector3 rotationSpeed;  // degrees per second about each axis
    bool localSpace = false;
};

}  // namespace game
