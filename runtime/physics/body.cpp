#include "runtime/physics/body.h"

#include "runtime/base/type.h"
#include "runtime/frame/clock.h"
#include "runtime/object/transform.h"

namespace rt {

REGISTER(Body)

// Integrated exactly, so the distance does not depend on the frame rate.
void Body::Update() {
    constexpr float slowest = 0.001f;
    float seconds = float(Clock::Delta());
    if (velocity == Vector3() || seconds == 0) return;
    float left = std::exp(-damping * seconds);
    auto& place = GetTransform();
    place.SetPosition(place.Position() + velocity * (damping > 0 ? (1 - left) / damping : seconds));
    velocity = velocity * left;
    if (velocity.Length() < slowest) velocity = {};
}

}  // namespace rt
