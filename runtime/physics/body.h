// Moves its object with a damped velocity, such as a camera that keeps sliding after a drag.
#pragma once
#include "runtime/base/math.h"
#include "runtime/object/component.h"

namespace rt {

class Body : public Component {
    COMPONENT(Body, Component)
    FIELDS(damping)

public:
    Vector3 velocity;   // units per second
    float damping = 1;  // the total distance travelled is velocity / damping

protected:
    void Update() override;
};

}  // namespace rt
