// Moves its object at a speed that wears off, such as a camera that slides on after a finger has pushed it. It meets nothing.
#pragma once
#include "runtime/base/math.h"
#include "runtime/object/component.h"

namespace rt {

class Body : public Component {
    COMPONENT(Body, Component)
    FIELDS(damping)

public:
    Vector3 velocity;   // units a second; a push adds to it
    float damping = 1;  // the more, the sooner it rests; in all it goes velocity / damping

protected:
    void Update() override;
};

}  // namespace rt
