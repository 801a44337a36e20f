// Moves its object with a damped velocity, such as a camera that keeps sliding after a drag. It can be fenced in by
// colliders, along which it then slides.
#pragma once
#include <cstdint>
#include "runtime/base/math.h"
#include "runtime/object/component.h"

namespace rt {

class Body : public Component {
    COMPONENT(Body, Component)
    FIELDS(damping, walls, radius)

public:
    Vector3 velocity;         // units per second
    float damping = 1;        // the total distance travelled is velocity / damping
    std::uint32_t walls = 0;  // layers whose colliders stop it; triggers never do
    float radius = 0.5f;      // the distance that it keeps from walls

protected:
    void Update() override;

private:
    Vector3 Slide(Vector3 from, Vector3 move);
};

}  // namespace rt
