// Spins whatever it is on.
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
    Vector3 rotationSpeed;  // degrees a second, about its own axes
    bool localSpace = false;
};

}  // namespace game
